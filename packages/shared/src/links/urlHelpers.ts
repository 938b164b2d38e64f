import { VALID_DEEP_LINK } from './deepLinks'
import { EDAppOpenActionEnum } from './EDAppOpenActionEnum'
import { parseUrl } from './parseUrl'
import { safeParseURL } from './safeParseURL'
import { validateUrl } from './validateUrl'

/** Empty when there is none. */
function getHostNameFromUrl({ url }: { url: string }): string {
  return safeParseURL(url)?.hostname ?? ''
}

function isValidDeepLink(url: string): boolean {
  const protocol = safeParseURL(url)?.protocol
  return protocol !== undefined && VALID_DEEP_LINK.includes(protocol)
}

/** Keeps a page from leading to a site that is known for phishing. The list holds host names or addresses. */
function parseDappRedirect(url: string, phishingSites: readonly string[]): { action: EDAppOpenActionEnum } {
  const host = getHostNameFromUrl({ url })
  const isPhishing =
    host !== '' && phishingSites.some((site) => (getHostNameFromUrl({ url: site }) || site) === host)
  return { action: isPhishing ? EDAppOpenActionEnum.DENY : EDAppOpenActionEnum.ALLOW }
}

export const urlHelpers = {
  validateUrl,
  isValidDeepLink,
  parseUrl,
  safeParseURL,
  getHostNameFromUrl,
  parseDappRedirect,
}
