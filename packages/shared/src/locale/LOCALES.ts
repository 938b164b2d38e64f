import { en } from './en'
import type { LocaleCode } from './LOCALES_OPTION'

/** Texts by their id. A language may lack some: those show in English. */
export type LocaleMessages = Partial<Record<string, string>>

export type LocaleEntry = LocaleMessages | (() => Promise<LocaleMessages>)

/** Every language's texts, or how to load them. A loaded language takes its loader's place. */
export const LOCALES: Record<LocaleCode, LocaleEntry> = {
  en,
  'en-US': en,
  'zh-CN': async () => (await import('./translations/zh-CN.json')).default,
  'zh-HK': async () => (await import('./translations/zh-HK.json')).default,
  'zh-TW': async () => (await import('./translations/zh-TW.json')).default,
  'ja-JP': async () => (await import('./translations/ja-JP.json')).default,
  'ko-KR': async () => (await import('./translations/ko-KR.json')).default,
  bn: async () => (await import('./translations/bn.json')).default,
  de: async () => (await import('./translations/de.json')).default,
  es: async () => (await import('./translations/es.json')).default,
  'fr-FR': async () => (await import('./translations/fr-FR.json')).default,
  'hi-IN': async () => (await import('./translations/hi-IN.json')).default,
  id: async () => (await import('./translations/id.json')).default,
  'it-IT': async () => (await import('./translations/it-IT.json')).default,
  pt: async () => (await import('./translations/pt.json')).default,
  'pt-BR': async () => (await import('./translations/pt-BR.json')).default,
  ru: async () => (await import('./translations/ru.json')).default,
  'th-TH': async () => (await import('./translations/th-TH.json')).default,
  'uk-UA': async () => (await import('./translations/uk-UA.json')).default,
  vi: async () => (await import('./translations/vi.json')).default,
}
