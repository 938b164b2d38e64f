import https from 'node:https'
import { isIP } from 'node:net'
import type { RelayedReply } from './sendRequest'

/**
 * One HTTPS request to a chosen address. The server must prove by its certificate that it is `serverName`:
 * whoever answers at the address is otherwise a stranger.
 */
export const sendToAddress = ({
  url,
  method,
  headers,
  ip,
  serverName,
  body,
  signal,
  ca,
}: {
  url: string
  method: string
  headers: Record<string, string>
  ip: string
  serverName?: string
  body: Uint8Array
  signal: AbortSignal
  /** Trusted in place of the system's own authorities. */
  ca?: string
}): Promise<RelayedReply> =>
  new Promise((resolve, reject) => {
    const target = new URL(url)
    if (!isIP(ip)) throw new TypeError(`${ip} is not an IP address`)
    if (target.protocol !== 'https:') throw new TypeError('Only https can prove who answers at an address')
    const hasBody = body.length > 0 || !['GET', 'HEAD'].includes(method)
    https
      .request(
        {
          host: ip,
          port: target.port || 443,
          path: target.pathname + target.search,
          method,
          headers: {
            host: target.host,
            ...headers,
            // Plain bytes, so that nothing has to be unpacked here.
            'accept-encoding': 'identity',
            ...(hasBody && { 'content-length': body.length }),
          },
          servername: serverName ?? target.hostname,
          rejectUnauthorized: true,
          ...(ca && { ca }),
          signal,
        },
        (response) => {
          const entries = Object.entries(response.headers).map(([name, value]) => [name, String(value)])
          resolve({
            reply: { status: response.statusCode ?? 0, headers: Object.fromEntries(entries), url },
            body: response,
          })
        },
      )
      .on('error', reject)
      .end(body)
  })
