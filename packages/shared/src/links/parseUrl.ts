import { safeParseURL } from './safeParseURL'

export type ParsedUrl = {
  /** The whole text. */
  url: string
  /** Without the colon. */
  urlSchema: string
  /** The host, where there is one, and the elements of the path. */
  urlPathList: string[]
  urlParamList: Record<string, string>
  origin: string
  pathname: string
}

/** Web addresses may carry a user's name before the host; in other links all of it tells something. */
function getPath({ protocol, host, pathname, href }: URL): string {
  if (protocol === 'http:' || protocol === 'https:') return host + pathname
  return href.slice(protocol.length).replace(/[?#].*$/s, '')
}

/** Takes any link apart, also those without a host such as "wc:topic@2". Nothing for a text that is no link. */
export function parseUrl(url: string): ParsedUrl | null {
  const parsed = safeParseURL(url)
  if (!parsed) return null
  return {
    url,
    urlSchema: parsed.protocol.slice(0, -1),
    urlPathList: getPath(parsed).split('/').filter(Boolean),
    urlParamList: Object.fromEntries(parsed.searchParams),
    origin: parsed.origin,
    pathname: parsed.pathname,
  }
}
