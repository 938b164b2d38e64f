import type { IncomingMessage, ServerResponse } from 'node:http'
import { extname } from 'node:path'
import { drawingWorkerStart } from '@platform/ports/hostProtocol'
import { HttpError } from '../HttpError'
import { contentSecurityPolicy, drawingWorkerPolicy } from './contentSecurityPolicy'
import { contentTypes } from './contentTypes'
import { createPageFiles } from './createPageFiles'

/** The build puts a hash of the content into the names of these files. */
const neverChanges = (file: string) => file.startsWith('/assets/')

/**
 * Serves the built page. The app's own addresses, which are no files, all get its first page. Nothing is compressed:
 * it stays on this machine, where packing and unpacking takes longer than sending.
 */
export const createPageServer = ({ pageDir, greeting }: { pageDir: string; greeting: string }) => {
  const files = createPageFiles({ pageDir, greeting })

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
    const isFirstVisit = Boolean(request.url?.includes('?'))
    const isAppAddress = !extname(path) || request.headers['sec-fetch-dest'] === 'document'
    const found = await files.read(path)
    const file = found || !isAppAddress ? path : '/index.html'
    const bytes = found ?? (await files.read(file))
    if (!bytes) throw new HttpError({ status: 404, message: 'Not found' })

    response
      .writeHead(200, {
        'content-type': contentTypes[extname(file)] ?? 'application/octet-stream',
        'content-length': bytes.length,
        'cache-control': neverChanges(file) ? 'public, max-age=31536000, immutable' : 'no-cache',
        'content-security-policy': file.startsWith(drawingWorkerStart)
          ? drawingWorkerPolicy
          : contentSecurityPolicy,
        // A process of its own: what a site frames from another port of this machine would share it, and freeze the page.
        'origin-agent-cluster': '?1',
        // A page that opened this one keeps no hold on its window.
        'cross-origin-opener-policy': 'same-origin-allow-popups',
        'referrer-policy': 'no-referrer',
        // A printed address: from here on, all comes from this host.
        ...(isFirstVisit && { 'clear-site-data': '"cache"' }),
      })
      .end(bytes)
  }
}
