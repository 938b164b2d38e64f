import { createHash, X509Certificate } from 'node:crypto'
import type { IncomingMessage } from 'node:http'
import { createServer } from 'node:https'
import type { AddressInfo } from 'node:net'
import { afterAll } from 'vitest'
import { testCertificate } from '../../support/testCertificate'

/** What a site answers. None leaves the browser waiting for ever. */
export type SiteReply = { status?: number; headers?: Record<string, string>; body?: string | Buffer }
type SiteRequest = { site: string; path: string; request: IncomingMessage }

const usualPage = ({ site, path }: SiteRequest): SiteReply => ({
  headers: { 'content-type': 'text/html', 'x-frame-options': 'DENY' },
  body: `<!doctype html><title>${site} ${path}</title><h1>${site} ${path}</h1>`,
})

/**
 * Sites on the web: `https://NAME.example` for any name, which only phones opened with `sites` can reach. By default
 * each forbids frames, and its title is its name and path. Another `host` stands for a real site.
 */
export const runWebSites = async (
  answer: (request: SiteRequest) => SiteReply | undefined | Promise<SiteReply | undefined> = usualPage,
  { host: realHost = '' } = {},
) => {
  /** Everything that was asked for, with the time. */
  const requests: { url: string; time: number }[] = []
  const server = createServer(testCertificate, async (request, response) => {
    const { host = '' } = request.headers
    const site = host.replace(/\.example(:\d+)?$/, '')
    const path = request.url ?? '/'
    requests.push({ url: `https://${host}${path}`, time: Date.now() })
    const reply = await answer({ site, path, request })
    if (reply) response.writeHead(reply.status ?? 200, reply.headers).end(reply.body)
  })
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  afterAll(() => {
    server.closeAllConnections()
    server.close()
  })
  const { port } = server.address() as AddressInfo
  const { publicKey } = new X509Certificate(testCertificate.cert)
  const key = createHash('sha256').update(publicKey.export({ type: 'spki', format: 'der' }))
  return {
    requests,
    usualPage,
    browserSettings: [
      `--host-resolver-rules=${['*.example', realHost]
        .filter(Boolean)
        .map((host) => `MAP ${host} 127.0.0.1:${port}`)
        .join(',')}`,
      `--ignore-certificate-errors-spki-list=${key.digest('base64')}`,
    ],
  }
}
