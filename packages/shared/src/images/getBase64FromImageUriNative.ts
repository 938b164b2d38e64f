import { HomeScreenNotSupportFormatError, KelvraAppError } from '@shared/errors'
import { prefixBase64Uri } from './dataUris'
import { detectFileFormatFromUri } from './detectFileFormatFromUri'
import { detectMimeTypeFromMagicBytes } from './detectMimeTypeFromMagicBytes'
import { getBlacklistByMimetype } from './getBlacklistByMimetype'
import { getRNLocalImageBase64 } from './getRNLocalImageBase64'
import { nativeSaveBaseUriToCache } from './imageCache'
import type { ImageLogFn } from './ImageLogFn'

/**
 * Any picture as a data URI of its real type, and the file that it lies in. Nothing when it can't be had; fails
 * for types that can't be shown as a picture.
 */
export async function getBase64FromImageUriNative({
  uri,
  logFn,
}: {
  uri: string
  logFn?: ImageLogFn
}): Promise<{ base64Uri: string; nativeUri: string } | undefined> {
  try {
    const named = detectFileFormatFromUri(uri)
    const file = await nativeSaveBaseUriToCache({ ext: named.extension, uri, logFn })
    const base64 = await getRNLocalImageBase64({ uri: file.uri, logFn })
    logFn?.('(native) local uri to base64', file.uri)

    const mimeType = file.mimetype || detectMimeTypeFromMagicBytes(base64) || named.mimeType
    const token = getBlacklistByMimetype(mimeType)
    if (token) {
      logFn?.('(native) video format not supported for base64 conversion', token)
      throw new HomeScreenNotSupportFormatError({ info: { token } })
    }
    return { base64Uri: prefixBase64Uri(base64, mimeType), nativeUri: file.uri }
  } catch (error) {
    const message = error instanceof Error ? error.message : 'unknown error'
    logFn?.('(native) local uri to base64 ERROR', uri, message)
    if (error instanceof KelvraAppError) throw error
    return undefined
  }
}
