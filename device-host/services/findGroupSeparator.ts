/** Where a comma parts decimals, the app writes "2 000": "2,000" would be read as 2. */
const commaPartsDecimals = ['de', 'es', 'fr', 'id', 'it', 'pt', 'ru', 'uk', 'vi']

export const findGroupSeparator = (locale = ''): string =>
  commaPartsDecimals.some((language) => locale.startsWith(language)) ? '\u00A0' : ','
