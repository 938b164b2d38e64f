export { ETranslations } from './ETranslations'
export { ETranslationsMock } from './ETranslationsMock'
export { LOCALES, type LocaleEntry, type LocaleMessages } from './LOCALES'
export { LOCALES_OPTION, type LocaleCode } from './LOCALES_OPTION'
