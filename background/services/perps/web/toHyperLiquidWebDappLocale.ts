const pageLocales: Record<string, string | undefined> = { fr: 'fr-FR', zh: 'zh-CN', ko: 'ko-KR' }

/** The language of the exchange's page that comes nearest to the app's. */
export function toHyperLiquidWebDappLocale(locale: string): string {
  const [language, region] = locale.split('-')
  return (region && pageLocales[language]) || 'en-US'
}
