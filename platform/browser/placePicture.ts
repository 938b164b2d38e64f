import { checkAddress } from '../common/drawings/checkDrawing'
import { pictureField, picturePath } from '../ports/hostProtocol'
import type { PlacedPicture } from '../ports/images'
import { getHostGreeting } from './hostGreeting'

/** What a server sends, a page learns only once it has drawn it: the device host looks at it first. */
const findServer = (address: string): URL | undefined => {
  if (!getHostGreeting() || !URL.canParse(address, location.href)) return undefined
  const url = new URL(address, location.href)
  return /^https?:$/.test(url.protocol) && url.origin !== location.origin ? url : undefined
}

/** An address on the page's own origin, for what takes no other. */
export const findPicture = (address: string): string => {
  const url = findServer(address)
  if (url) return `${picturePath}?${pictureField}=${encodeURIComponent(url.href)}`
  return checkAddress(address) ? address : 'data:,'
}

/** Other browsers look up elsewhere what ends in ".localhost". */
const knowsOwnNames = () => /Chrom|Firefox/.test(navigator.userAgent)

/**
 * Browsers open six connections to a name. So each server gets one of its own: if it never answers, it holds up neither
 * the others' pictures nor the wallet's calls.
 */
export const placePicture = (address: string): PlacedPicture => {
  const src = findPicture(address)
  const server = findServer(address)
    ?.host.replaceAll(/[^\w-]+/g, '-')
    .slice(-60)
  if (!server || !knowsOwnNames()) return { src }
  return { crossOrigin: 'anonymous', src: `http://p${server}.localhost:${location.port}${src}` }
}
