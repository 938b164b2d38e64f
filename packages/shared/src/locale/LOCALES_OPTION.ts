/** The languages that a user can choose, in the order of the list, each by its own name. */
export const LOCALES_OPTION = [
  { value: 'en', label: 'English' },
  { value: 'en-US', label: 'English' },
  { value: 'zh-CN', label: '简体中文' },
  { value: 'zh-HK', label: '繁體中文（香港）' },
  { value: 'zh-TW', label: '繁體中文（臺灣）' },
  { value: 'ja-JP', label: '日本語' },
  { value: 'ko-KR', label: '한국어' },
  { value: 'bn', label: 'বাংলা' },
  { value: 'de', label: 'Deutsch' },
  { value: 'es', label: 'Español' },
  { value: 'fr-FR', label: 'Français' },
  { value: 'hi-IN', label: 'हिन्दी' },
  { value: 'id', label: 'Bahasa Indonesia' },
  { value: 'it-IT', label: 'Italiano' },
  { value: 'pt', label: 'Português' },
  { value: 'pt-BR', label: 'Português(Brasil)' },
  { value: 'ru', label: 'Русский' },
  { value: 'th-TH', label: 'ไทย' },
  { value: 'uk-UA', label: 'Українська' },
  { value: 'vi', label: 'Tiếng Việt' },
] as const

export type LocaleCode = (typeof LOCALES_OPTION)[number]['value']
