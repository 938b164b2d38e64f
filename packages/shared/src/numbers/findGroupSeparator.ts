/** Languages in which a comma parts decimals: "2,000" would be read as 2. */
const commaPartsDecimals = new Set(['de', 'es', 'fr', 'id', 'it', 'pt', 'ru', 'uk', 'vi'])

/** Stands between thousands. */
export const findGroupSeparator = (locale = ''): string =>
  commaPartsDecimals.has(locale.split('-')[0] ?? '') ? '\u00A0' : ','
