import { pictureField } from '../ports/hostProtocol'
import { getHostGreeting } from './hostGreeting'

/** Other browsers look up elsewhere what ends in ".localhost". */
export const knowsOwnNames = (): boolean => /Chrom|Firefox/.test(navigator.userAgent)

/** What a server sends, a page learns only once it has drawn it: the device host looks at it first. */
const findServer = (address: string): URL | undefined => {
  if (!getHostGreeting() || !URL.canParse(address, location.href)) return undefined
  const url = new URL(address, location.href)
  return /^https?:$/.test(url.protocol) && url.origin !== location.origin ? url : undefined
}

/** An address on the page's own origin, for what takes no other. Nothing for what no server has. */
export const findAtHost = (address: string, path: string): string | undefined => {
  const url = findServer(address)
  return url && `${path}?${pictureField}=${encodeURIComponent(url.href)}`
}

/**
 * Browsers open six connections to a name. So each server gets one of its own: if it never answers, it holds up neither
 * the others' pictures nor the wallet's calls.
 */
export const findByOwnName = (address: string, path: string): string | undefined => {
  const atHost = findAtHost(address, path)
  const server = findServer(address)
    ?.host.replaceAll(/[^\w-]+/g, '-')
    .slice(-60)
  return atHost && knowsOwnNames() ? `http://p${server}.localhost:${location.port}${atHost}` : atHost
}
