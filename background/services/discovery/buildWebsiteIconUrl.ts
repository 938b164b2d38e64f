import { urlHelpers } from '@shared/links/urlHelpers'

/** From the site itself: nobody else learns which sites the user has. Empty for what isn't on the web. */
export function buildWebsiteIconUrl(url: string): string {
  const parsed = urlHelpers.safeParseURL(url)
  return parsed && /^https?:$/.test(parsed.protocol) ? `${parsed.origin}/favicon.ico` : ''
}
