import { platform } from '@platform/index'
import { appLocale } from '../locale/appLocale'
import { findFigureSigns, type FigureSigns } from './findFigureSigns'

const readLanguage = (tag: string) => tag.split('-')[0].toLowerCase()

/**
 * The app's language as it is written in the user's country: Mexicans and the Swiss part decimals by a point. An English
 * page is read as English wherever that is: 5.125 would be five and an eighth.
 */
export const chooseFigureLocale = (locale: string, languages: readonly string[]): string =>
  (readLanguage(locale) !== 'en' && languages.find((tag) => readLanguage(tag) === readLanguage(locale))) ||
  locale

const chosen = new Map<string, string>()

export function getFigureLocale(locale: string = appLocale.intl.locale): string {
  const before = chosen.get(locale)
  if (before) return before
  const choice = chooseFigureLocale(locale, platform.locale.current().languages)
  chosen.set(locale, choice)
  return choice
}

export const getFigureSigns = (): FigureSigns => findFigureSigns(getFigureLocale())
