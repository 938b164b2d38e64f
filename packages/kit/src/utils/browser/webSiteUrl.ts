/*
 * Adds a parameter to addresses of one staking host, and shortens addresses for display.
 */
import { BTC_STAKING_HOST } from '@shared/constants/buildSettings'
import { safeParseURL } from '@shared/links/safeParseURL'
import { validateUrl } from '@shared/links/validateUrl'

export function processWebSiteUrl(url: string): string
export function processWebSiteUrl(url?: string): string | undefined
export function processWebSiteUrl(url?: string): string | undefined {
  const parsed = url ? safeParseURL(validateUrl(url)) : undefined
  // A missing url and other hosts get back the text as passed, not its parsed form.
  if (parsed?.hostname !== BTC_STAKING_HOST) return url
  // Replaces an fp that is already there.
  parsed.searchParams.set('fp', 'kelvra')
  return parsed.href
}

const HTTPS = /^https:\/\//i

export const formatHiddenHttpsUrl = (url?: string) => ({
  isHttpsUrl: url && /^https/i.test(url),
  hiddenHttpsUrl: url?.replace(HTTPS, ''),
})
