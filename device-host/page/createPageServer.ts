import type { IncomingMessage, ServerResponse } from 'node:http'
import { extname } from 'node:path'
import { HttpError } from '../HttpError'
import { compressOnce } from './compressOnce'
import { contentSecurityPolicy } from './contentSecurityPolicy'
import { contentTypes, isCompressible } from './contentTypes'
import { createPageFiles } from './createPageFiles'

/** The build puts a hash of the content into the names of these files. */
const neverChanges = (file: string) => file.startsWith('/assets/')

const chooseEncoding = (accepted: string) =>
  /\bbr\b/.test(accepted) ? 'br' : /\bgzip\b/.test(accepted) ? 'gzip' : undefined

/** Serves the built page. The app's own addresses, which are no files, all get its first page. */
export const createPageServer = ({ pageDir, token }: { pageDir: string; token: string }) => {
  const files = createPageFiles({ pageDir, token })

  return async ({
    path,
    request,
    response,
  }: {
    path: string
    request: IncomingMessage
    response: ServerResponse
  }): Promise<void> => {
    if (request.method !== 'GET' && request.method !== 'HEAD') {
      throw new HttpError({ status: 405, message: 'The page can only be read' })
    }
    const isAppAddress = !extname(path) || request.headers['sec-fetch-dest'] === 'document'
    const found = await files.read(path)
    const file = found || !isAppAddress ? path : '/index.html'
    const bytes = found ?? (await files.read(file))
    if (!bytes) throw new HttpError({ status: 404, message: 'Not found' })

    const contentType = contentTypes[extname(file)] ?? 'application/octet-stream'
    const encoding = isCompressible(contentType)
      ? chooseEncoding(String(request.headers['accept-encoding'] ?? ''))
      : undefined
    const body = encoding ? await compressOnce({ bytes, encoding }) : bytes
    response
      .writeHead(200, {
        'content-type': contentType,
        'content-length': body.length,
        ...(encoding && { 'content-encoding': encoding }),
        vary: 'accept-encoding',
        'cache-control': neverChanges(file) ? 'public, max-age=31536000, immutable' : 'no-cache',
        'content-security-policy': contentSecurityPolicy,
        // A page that opened this one keeps no hold on its window.
        'cross-origin-opener-policy': 'same-origin-allow-popups',
        'referrer-policy': 'no-referrer',
      })
      .end(body)
  }
}
