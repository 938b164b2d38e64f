import { platform } from '@platform/index'
import type { Reply } from '@platform/ports/requests'
import { isIPv4, isPublicAddress } from './isPublicAddress'

type StrangersRequest = {
  url: URL
  /** Covers all that it takes. */
  timeoutMs: number
  /** May lie anywhere: whoever chose the address can ask there without the wallet. */
  ownOrigin?: string
}

const maxRedirects = 3
/** With a small picture in it. */
const maxBytes = 512 * 1024

/**
 * A stranger chose the address: without these checks it could make the wallet press buttons on the user's own router.
 * The connection goes to the very address that was checked.
 */
async function askOnce({ url, timeoutMs, ownOrigin }: StrangersRequest): Promise<Reply> {
  const isOwn = url.origin === ownOrigin
  const request = { url: url.href, headers: { accept: 'application/json' }, timeoutMs, maxBytes }
  // A site on this very device reaches the network around it without the wallet.
  if (isOwn && ['127.0.0.1', 'localhost'].includes(url.hostname)) return platform.requests.send(request)
  if (url.protocol !== 'https:') throw new Error(`Not a safe address: ${url.origin}`)
  const { addresses } = await platform.requests.lookup({ hostname: url.hostname, timeoutMs })
  const ip = addresses.find(isIPv4) ?? addresses[0]
  if (!ip || !(isOwn || addresses.every(isPublicAddress))) {
    throw new Error(`Not an address of the internet: ${url.origin}`)
  }
  return platform.requests.send({ ...request, ip })
}

export async function askStranger({ url: start, timeoutMs, ownOrigin }: StrangersRequest): Promise<Reply> {
  const end = performance.now() + timeoutMs
  let url = start
  for (let left = maxRedirects; ; left -= 1) {
    const reply = await askOnce({ url, timeoutMs: Math.max(end - performance.now(), 1), ownOrigin })
    const { location } = reply.headers
    if (reply.status < 300 || reply.status > 399 || !location || left === 0) return reply
    url = new URL(location, url)
  }
}
