import { platform } from '@platform/index'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isBase64Uri, isHttpUri, stripBase64UriPrefix } from './dataUris'
import { downloadImage } from './downloadImage'

const writtenOut = /^data:[^,]*,/i

/** From the web, from a data URI or from one of the app's files. */
export async function readImageBytes(uri: string): Promise<Uint8Array<ArrayBuffer>> {
  if (isHttpUri(uri)) return (await downloadImage(uri)).bytes
  if (isBase64Uri(uri)) return new Uint8Array(bytesHelpers.toBuffer(stripBase64UriPrefix(uri), 'base64'))
  if (writtenOut.test(uri)) {
    return new Uint8Array(bytesHelpers.utf8ToBytes(decodeURIComponent(uri.replace(writtenOut, ''))))
  }
  return platform.files.readBytes(uri)
}
