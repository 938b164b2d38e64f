/*
 * Checks which rows of the security section useSettingsConfig returns for a given password and
 * biometrics state. Each case writes both atoms, renders the hook and waits for the titles, which
 * are compared as English text and in order.
 */
import { renderHook, waitFor } from '@testing-library/react'
import type { ReactNode } from 'react'
import { RawIntlProvider } from 'react-intl'
import { expect, test, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { passwordBiologyAuthInfoAtom, passwordPersistAtom } from '@background/states/atoms'
import { appLocale } from '@shared/locale/appLocale'
import { useSettingsConfig } from './useSettingsConfig'

// Answers the server fetch with an empty list, so that the result does not hang on a network.
vi.spyOn(backgroundApiProxy.backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])

/**
 * The hook calls useIntl, which throws without a provider above it.
 */
const wrapper = ({ children }: { children: ReactNode }) => (
  <RawIntlProvider value={appLocale.intl}>{children}</RawIntlProvider>
)

// The first case has biometrics support but no password, and so expects no biometrics row: that
// row needs both.
test.each([
  {
    isPasswordSet: false,
    isSupport: true,
    expected: ['Change passcode', 'Signature record', 'Device management'],
  },
  {
    isPasswordSet: true,
    isSupport: false,
    expected: [
      'Lock now',
      'Auto-lock',
      'Change passcode',
      'Protection',
      'Signature record',
      'Device management',
    ],
  },
  {
    isPasswordSet: true,
    isSupport: true,
    expected: [
      'Lock now',
      'Auto-lock',
      'Biometrics',
      'Change passcode',
      'Protection',
      'Signature record',
      'Device management',
    ],
  },
])(
  'with a password $isPasswordSet and biometrics $isSupport, security is $expected',
  async ({ isPasswordSet, isSupport, expected }) => {
    // Both atoms are set before the hook renders, so its first render already reads this case's
    // state.
    await passwordPersistAtom.set((state) => ({ ...state, isPasswordSet }))
    await passwordBiologyAuthInfoAtom.set({ isSupport, authType: [] })
    const { result } = renderHook(() => useSettingsConfig(), { wrapper })
    // Reads result.current afresh at each call. While the hook still returns an empty list this
    // gives undefined, which waitFor takes as a reason to try again.
    const readTitles = () =>
      result.current.find(({ title }) => title === 'Security')?.rows.map(({ title }) => title)
    await waitFor(() => expect(readTitles()).toEqual(expected))
  },
)
