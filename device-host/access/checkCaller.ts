import type { IncomingHttpHeaders } from 'node:http'
import { HttpError } from '../HttpError'

const refuse = (message: string): never => {
  throw new HttpError({ status: 403, message })
}

/**
 * Any website can send requests to this machine, and a name of its own can point here. Browsers name the
 * address and the page behind each request in headers that no page can forge.
 */
export const checkCaller = ({
  headers,
  origin,
  mayBeOpened = false,
}: {
  headers: IncomingHttpHeaders
  origin: string
  /** Links from elsewhere may open it in a tab of its own. */
  mayBeOpened?: boolean
}): void => {
  if (headers.host !== new URL(origin).host) refuse('Unknown host name')
  if (headers.origin !== undefined && headers.origin !== origin) refuse('Unknown origin')
  const isOpened = headers['sec-fetch-mode'] === 'navigate' && headers['sec-fetch-dest'] === 'document'
  if (mayBeOpened && isOpened) return
  const site = headers['sec-fetch-site']
  if (site !== undefined && site !== 'same-origin' && site !== 'none') refuse('Not asked by the wallet')
}
