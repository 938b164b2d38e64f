import type { IncomingHttpHeaders } from 'node:http'
import { HttpError } from '../HttpError'
import { checkCaller } from './checkCaller'

/**
 * Pictures come under many names of this machine, where the token would take a question of its own before each. The
 * browser says by itself whose page asks.
 */
export const checkPictureCaller = ({
  headers,
  origin,
}: {
  headers: IncomingHttpHeaders
  origin: string
}): void => {
  const isOwnName = headers.host === new URL(origin).host
  if (isOwnName) checkCaller({ headers, origin })
  // The wallet's code asks, and looks at what comes. An element would draw it, whatever it is.
  const isCode = (headers['sec-fetch-dest'] ?? 'empty') === 'empty'
  if (!isCode || (!isOwnName && headers.origin !== origin)) {
    throw new HttpError({ status: 403, message: 'Not asked by the wallet' })
  }
}
