/*
 * Checks that a longer auto-lock delay needs the passcode while a shorter one is saved directly.
 * The real page is rendered with its translations and navigation, and the background calls are
 * intercepted and recorded in order.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { expect, test, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { NavigationContainer, RootStackNavigator } from '@components/index'
import { PasswordPromptDialogCancel } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ERootRoutes } from '@shared/routes'
import SettingAppAutoLockModal from './SettingAppAutoLockModal'

/**
 * These have to equal the keys that reach callBackground, as the recorded list is compared with
 * them.
 */
const ask = 'servicePassword.promptPasswordVerify'
const save = 'servicePassword.setAppLockDuration'

test('only who knows the passcode can have the app lock itself later', async () => {
  const calls: string[] = []
  // The prompt is answered as if the user cancelled it; other calls succeed with undefined.
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (key) => {
    calls.push(key)
    if (key === ask) throw new PasswordPromptDialogCancel()
  })
  render(
    <RawIntlProvider value={appLocale.intl}>
      <NavigationContainer>
        <RootStackNavigator
          config={[{ name: ERootRoutes.Main, component: SettingAppAutoLockModal, initialRoute: true }]}
        />
      </NavigationContainer>
    </RawIntlProvider>,
  )
  const choose = async (name: string) => fireEvent.click(await screen.findByRole('radio', { name }))

  await choose('Never')
  await waitFor(() => expect(calls).toEqual([ask]))
  // A second prompt would add another entry and fail the exact comparison.
  await choose('After 1 minute')
  await waitFor(() => expect(calls).toEqual([ask, save]))
})
