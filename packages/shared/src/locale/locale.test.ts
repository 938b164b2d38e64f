import { expect, test } from 'vitest'
import { createAppLocale } from './appLocale'
import { ETranslations } from './ETranslations'
import { ETranslationsMock } from './ETranslationsMock'
import { findNearestLocale } from './getDefaultLocale'
import { LOCALES } from './LOCALES'
import { LOCALES_OPTION } from './LOCALES_OPTION'
import { createLocaleSwitch } from './switchLocale'

test.each([
  ['en-US', 'en-US'],
  ['en-GB', 'en'],
  ['zh-SG', 'zh-CN'],
  ['zh-Hant-TW', 'zh-CN'],
  ['ja', 'ja-JP'],
  ['fr-CA', 'fr-FR'],
  ['pt-PT', 'pt'],
  ['sv-SE', 'en-US'],
])('a device in %s starts in %s', (tag, locale) => {
  expect(findNearestLocale(tag)).toBe(locale)
})

function createSwitch() {
  let finishItalian = (_texts: Record<string, string>) => {}
  const slowItalian = new Promise<Record<string, string>>((resolve) => {
    finishItalian = resolve
  })
  const appLocale = createAppLocale()
  const locales = {
    ...LOCALES,
    'it-IT': () => slowItalian,
    de: async () => ({ global_cancel: 'Abbrechen' }),
    es: async () => {
      throw new Error('no connection')
    },
  }
  const switchLocale = createLocaleSwitch({ locales, setLocale: appLocale.setLocale })
  const text = (id: string) => appLocale.intl.formatMessage({ id })
  return { appLocale, switchLocale, finishItalian, text }
}

test('a language shows once it is loaded, and English stands in for what it lacks or when it fails', async () => {
  const { appLocale, switchLocale, text } = createSwitch()
  expect(await switchLocale('de')).toBe(true)
  expect([text(ETranslations.global_cancel), text(ETranslations.global_server_error)]).toEqual([
    'Abbrechen',
    'Server error. Try again later.',
  ])
  expect(text(ETranslationsMock.testnet)).toBe('Testnet')

  expect(await switchLocale('es')).toBe(true)
  expect([appLocale.intl.locale, text(ETranslations.global_cancel)]).toEqual(['en', 'Cancel'])
})

test('a language that loads late doesn’t replace one chosen after it', async () => {
  const { switchLocale, finishItalian, text } = createSwitch()
  const italian = switchLocale('it-IT')
  await switchLocale('de')
  finishItalian({ global_cancel: 'Annulla' })
  expect(await italian).toBe(false)
  expect(text(ETranslations.global_cancel)).toBe('Abbrechen')
})

test('in each language, counts and dates have the digits of amounts', () => {
  const appLocale = createAppLocale()
  for (const { value } of LOCALES_OPTION) {
    appLocale.setLocale(value, { global_all: '{count, plural, other {#}} {date, date}' })
    const { intl } = appLocale
    const text =
      intl.formatMessage({ id: ETranslations.global_all }, { count: 12, date: 0 }) + intl.formatDate(0)
    expect(text.match(/\p{Nd}/gu)?.join(''), value).toMatch(/^12\d+$/)
  }
})
