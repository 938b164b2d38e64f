import type { IncomingHttpHeaders } from 'node:http'
import { HttpError } from '../HttpError'
import { checkCaller } from './checkCaller'

/**
 * Elements that show pictures can't carry the token. Pictures come under many names of this machine, where the browser
 * says by itself whose page asks.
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
  // Opened as a page, a drawing could run scripts.
  const isPicture = (headers['sec-fetch-dest'] ?? 'image') === 'image'
  if (!isPicture || (!isOwnName && headers.origin !== origin)) {
    throw new HttpError({ status: 403, message: 'Not asked by the wallet' })
  }
}
