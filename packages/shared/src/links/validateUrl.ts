import { WEB_SEARCH_URL } from '@shared/constants/buildSettings'
import { VALID_DEEP_LINK } from './deepLinks'
import { encodeForUrl } from './encodeForUrl'
import { safeParseURL } from './safeParseURL'

/** A host name, then perhaps a port and more, as people type addresses. */
const webAddress = /^(?:[\p{L}\p{N}-]+\.)+(?:\p{L}{2,}|xn--[a-z\d-]+)(?::\d+)?(?:[/?#]|$)/iu

/** What runs on this machine has no certificate. */
const ownMachine = /^127\.0\.0\.1(?::\d+)?(?:[/?#]|$)/

/** Before anything else, a colon is part of what is searched for, and no page could be shown. */
const openedProtocols = ['http:', 'https:', 'about:', 'blob:', 'mailto:', 'tel:', ...VALID_DEEP_LINK]

/** The address that the browser opens for what the user typed; words are searched on the web. Empty for nothing. */
export function validateUrl(text: string): string {
  const typed = text.trim()
  if (!typed) return ''
  if (ownMachine.test(typed) && URL.canParse(`http://${typed}`)) return `http://${typed}`
  if (webAddress.test(typed) && URL.canParse(`https://${typed}`)) return `https://${typed}`
  if (!/\s/.test(typed) && openedProtocols.includes(safeParseURL(typed)?.protocol ?? '')) return typed
  return WEB_SEARCH_URL + encodeForUrl(typed)
}
