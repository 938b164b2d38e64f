import { WEB_SEARCH_URL } from '@shared/constants/buildSettings'

/** A host name, then perhaps a port and more, as people type addresses. */
const webAddress = /^(?:[\p{L}\p{N}-]+\.)+(?:\p{L}{2,}|xn--[a-z\d-]+)(?::\d+)?(?:[/?#]|$)/iu

/** The address that the browser opens for what the user typed; words are searched on the web. Empty for nothing. */
export function validateUrl(text: string): string {
  const typed = text.trim()
  if (!typed) return ''
  if (webAddress.test(typed) && URL.canParse(`https://${typed}`)) return `https://${typed}`
  if (!/\s/.test(typed) && URL.canParse(typed)) return typed
  return WEB_SEARCH_URL + encodeURIComponent(typed)
}
