import { safeParseURL } from '@shared/links/safeParseURL'

/** For what the user typed or pasted. */
export const isWebAddress = (text: string): boolean =>
  ['https:', 'http:'].includes(safeParseURL(text.trim())?.protocol ?? '')
