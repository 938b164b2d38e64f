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
  // Elements and the wallet's code ask for them. Nobody opens one as a page.
  const isPicture = ['image', 'empty'].includes(headers['sec-fetch-dest'] ?? 'image')
  if (!isPicture || (!isOwnName && headers.origin !== origin)) {
    throw new HttpError({ status: 403, message: 'Not asked by the wallet' })
  }
}
