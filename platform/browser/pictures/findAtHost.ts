import { pictureField, picturePath } from '../../ports/hostProtocol'
import { getHostGreeting } from '../hostGreeting'

/** Other browsers look up elsewhere what ends in ".localhost". */
const knowsOwnNames = () => /Chrom|Firefox/.test(navigator.userAgent)

/**
 * Where the device host passes on a picture, since many servers let no page read theirs. Nothing for what no server has.
 * Browsers open six connections to a name, so each server gets one of its own: if it never answers, it holds up neither the
 * others' pictures nor the wallet's calls.
 */
export const findAtHost = (address: string): string | undefined => {
  const { protocol, host, href } = new URL(address, location.href)
  if (!getHostGreeting() || protocol === 'data:') return undefined
  const path = `${picturePath}?${pictureField}=${encodeURIComponent(href)}`
  const name = `p${host.replaceAll(/[^\w-]+/g, '-').slice(-60)}.localhost`
  return knowsOwnNames() ? `http://${name}:${location.port}${path}` : path
}
