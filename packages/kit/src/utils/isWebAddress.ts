import { safeParseURL } from '@shared/links/safeParseURL'

/** For what the user typed or pasted, or a server named: no link that begins something in the wallet. */
export const isWebAddress = (text: string): boolean =>
  ['https:', 'http:'].includes(safeParseURL(text.trim())?.protocol ?? '')
