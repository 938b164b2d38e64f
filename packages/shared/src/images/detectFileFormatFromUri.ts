/**
 * Reads an extension and MIME type off the end of a URI without touching its content; endings
 * missing from this table fall back to JPEG.
 */
const mimeTypes = new Map([
  ['jpg', 'image/jpeg'],
  ['jpeg', 'image/jpeg'],
  ['png', 'image/png'],
  ['gif', 'image/gif'],
  ['webp', 'image/webp'],
  ['svg', 'image/svg+xml'],
  ['bmp', 'image/bmp'],
  ['mp4', 'video/mp4'],
])

/** What a file's name tells; a JPEG when it tells nothing. */
export function detectFileFormatFromUri(uri: string): { extension: string; mimeType: string } {
  const [path = ''] = uri.split('?', 1)
  const extension = path.slice(path.lastIndexOf('.') + 1).toLowerCase()
  const mimeType = mimeTypes.get(extension)
  return mimeType ? { extension, mimeType } : { extension: 'jpg', mimeType: 'image/jpeg' }
}
