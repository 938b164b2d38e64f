/*
 * Reads an upload request into a name, a type and the content. A media upload is the body as it
 * stands, while a multipart one is cut at its boundary into a JSON description and the content.
 * Other kinds, a missing boundary and a missing second part are refused.
 */
import type { IncomingMessage } from 'node:http'
import { readBody } from '../../readBody'
import { readFields } from '../../readFields'
import type { Upload } from './createDriveStore'
import { refuseParameter } from './DriveError'

const maxBytes = 64 * 1024 * 1024
const defaultType = 'application/octet-stream'

/** The plain content, or in two parts what describes the file and its content. */
export const readUpload = async ({
  url,
  request,
}: {
  url: URL
  request: IncomingMessage
}): Promise<Upload> => {
  const body = Buffer.from(await readBody({ request, maxBytes }))
  const type = request.headers['content-type'] ?? defaultType
  const uploadType = url.searchParams.get('uploadType')
  if (uploadType === 'media') return { mimeType: type, content: body }
  if (uploadType !== 'multipart') return refuseParameter('uploadType')

  // Both boundary=abc and boundary="abc" give abc.
  const [, boundary = ''] = /^multipart\/related;.*boundary="?([^";]+)/i.exec(type) ?? []
  if (!boundary) return refuseParameter('content-type')
  // Each byte is a character, so that the content stays as it is.
  const parts = `\r\n${body.toString('latin1')}`.split(`\r\n--${boundary}`).slice(1, 3)
  const [description, media] = parts.map((part) => {
    // An empty line ends a part's headers. Its four characters are skipped, so the content starts
    // at end + 4.
    const end = part.indexOf('\r\n\r\n')
    const [, partType] = /content-type: *([^\r\n]+)/i.exec(part.slice(0, end)) ?? []
    return { partType, content: Buffer.from(part.slice(end + 4), 'latin1') }
  })
  if (!media) return refuseParameter('body')
  // The description's mimeType wins over the second part's own. A name that isn't text is left
  // out, which lets a replace keep the old one.
  const { name, mimeType } = readFields(JSON.parse(description.content.toString('utf8')))
  return {
    ...(typeof name === 'string' && { name }),
    mimeType: typeof mimeType === 'string' ? mimeType : (media.partType ?? defaultType),
    content: media.content,
  }
}
