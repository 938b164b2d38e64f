/*
 * Fetches a picture through the platform and returns its bytes with the type that the server
 * declared, if any.
 */
import { platform } from '@platform/index'
import { KelvraError } from '@shared/errors'
import { describeStatus } from '@shared/errors/describeStatus'
import { REQUEST_TIMEOUT } from '@shared/request/installRequestLayer'

export async function downloadImage(url: string) {
  const { status, headers, body } = await platform.requests.send({ url, timeoutMs: REQUEST_TIMEOUT })
  // Else the server's error page would pass for a picture.
  if (status < 200 || status > 299) {
    throw new KelvraError({ message: `Image download failed: ${status}`, key: describeStatus(status) })
  }
  // 'image/png; charset=x' becomes 'image/png'. Without the header the type is undefined, and
  // getBase64ImageFromUrl turns to the bytes.
  return { bytes: new Uint8Array(body), mimeType: headers['content-type']?.split(';', 1)[0]?.trim() }
}
