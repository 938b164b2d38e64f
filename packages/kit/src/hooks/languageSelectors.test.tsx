/*
 * Runs both language selectors against three stored settings: one shown under a shorter value, one
 * shown as it is, and the device's choice. The setting is awaited before the hooks are rendered,
 * so they start from it.
 */
import { renderHook } from '@testing-library/react'
import type { ReactNode } from 'react'
import { RawIntlProvider } from 'react-intl'
import { expect, test } from 'vitest'
import { appLocale } from '@shared/locale/appLocale'
import { settingsPersistAtom } from '@background/states/atoms'
import { useLanguageSelector } from './useLanguageSelector'
import { useLanguageSelectorWithoutAuto } from './useLanguageSelectorWithoutAuto'

const wrapper = ({ children }: { children: ReactNode }) => (
  <RawIntlProvider value={appLocale.intl}>{children}</RawIntlProvider>
)

test.each([
  ['en-US', 'en', 'en'],
  ['ja-JP', 'ja-JP', 'ja-JP'],
  // The device of the tests speaks American English.
  ['system', 'system', 'en'],
] as const)(
  'the stored language %s shows as %s, and as %s where one has to be named',
  async (locale, own, named) => {
    await settingsPersistAtom.set((settings) => ({ ...settings, locale }))
    const { result } = renderHook(() => [useLanguageSelector(), useLanguageSelectorWithoutAuto()], {
      wrapper,
    })
    expect(result.current.map(({ value }) => value)).toEqual([own, named])
    // Exactly one option must carry the value: with none the choice would match no entry, with two
    // it would be ambiguous.
    for (const { options, value } of result.current)
      expect(options.filter((option) => option.value === value)).toHaveLength(1)
  },
)
