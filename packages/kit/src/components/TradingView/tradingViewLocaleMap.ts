import type { LocaleCode } from '@shared/locale/LOCALES_OPTION'

/** In which language a chart of an exchange elsewhere speaks. */
export const tradingViewLocaleMap: Record<LocaleCode, string> = {
  bn: 'en',
  de: 'de',
  'en-US': 'en',
  en: 'en',
  es: 'es',
  'fr-FR': 'fr',
  'hi-IN': 'en',
  id: 'id',
  'it-IT': 'it',
  'ja-JP': 'ja',
  'ko-KR': 'ko',
  pt: 'pt',
  'pt-BR': 'pt',
  ru: 'ru',
  'th-TH': 'th',
  'uk-UA': 'ru',
  vi: 'vi',
  'zh-CN': 'zh_CN',
  'zh-HK': 'zh_HK',
  'zh-TW': 'zh_TW',
}
