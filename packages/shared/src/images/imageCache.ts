/*
 * Puts pictures into the app's cache folder so that later steps can work on a file. A local path
 * passes through untouched, a data URI is decoded and written, and a remote picture is downloaded
 * first. Both kinds of write go to a fresh name in the images folder, which is made on first use.
 */
import { platform } from '@platform/index'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isBase64Uri, isHttpUri, stripBase64UriPrefix } from './dataUris'
import { downloadImage } from './downloadImage'
import type { ImageLogFn } from './ImageLogFn'

/** Ends with a slash. */
export async function getNativeCacheDirectory(): Promise<string> {
  const { files } = platform
  if (!files.cacheFolder) throw new KelvraLocalError('No cache or document directory available')
  const folder = `${files.cacheFolder}/images/`
  try {
    if (!(await files.info(folder))) await files.makeFolder(folder)
  } catch (error) {
    const message = error instanceof Error ? error.message : ''
    throw new KelvraLocalError(`Failed to create directory: ${message}`)
  }
  return folder
}

/** Writes the picture of a data URI and tells where it lies. */
export async function nativeSaveBase64ToCache({
  savedPath,
  uri,
}: {
  savedPath: string
  uri: string
}): Promise<string> {
  // The 'data:...;base64,' head has to go first, as only the rest is picture data.
  const content = new Uint8Array(bytesHelpers.toBuffer(stripBase64UriPrefix(uri), 'base64'))
  await platform.files.write({ path: savedPath, content })
  return savedPath
}

/** Gives remote pictures and data URIs a file of their own; files stay where they are. */
export async function nativeSaveBaseUriToCache({
  ext,
  uri,
  logFn,
}: {
  ext: string
  uri: string
  logFn?: ImageLogFn
}): Promise<{ uri: string; mimetype?: string }> {
  if (!isHttpUri(uri) && !isBase64Uri(uri)) return { uri }

  // The time and a random number keep two saves within one millisecond apart. The extension is the
  // caller's guess and may not fit the content.
  const name = `temp-image-crop-${Date.now()}-${Math.floor(Math.random() * 10_000)}.${ext}`
  const savedPath = `${await getNativeCacheDirectory()}${name}`
  // No mimetype is returned here, so getBase64FromImageUriNative judges by the bytes and not by
  // the type that the data URI claims.
  if (isBase64Uri(uri)) return { uri: await nativeSaveBase64ToCache({ savedPath, uri }) }

  logFn?.('(native) download remote image', savedPath, uri)
  const { bytes, mimeType } = await downloadImage(uri)
  await platform.files.write({ path: savedPath, content: bytes })
  logFn?.('(native) download to local uri', uri)
  return { uri: savedPath, mimetype: mimeType }
}
