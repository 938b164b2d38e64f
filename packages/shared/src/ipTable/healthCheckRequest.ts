/*
 * Sends one request to the selected IP address under the host's own name, provided the URL is
 * https, SNI is supported and an address is selected. Otherwise, or when that attempt rejects, the
 * same request goes out by name through the platform. A reply by address is final whatever its
 * status: a 503 gives `ok: false` without a second try.
 */
import { platform } from '@platform/index'
import { KelvraLocalError } from '@shared/errors'
import { isSniSupported, sniRequest } from '@shared/request/sniRequest'
import { getSelectedIpForHost } from './getSelectedIpForHost'

export type HealthCheck = {
  url: string
  method?: string
  timeout?: number
  headers?: Record<string, string>
}

/** Asks a server whether it is well, on the way that other requests take; by its name when that way fails. */
export async function healthCheckRequest({
  url,
  method = 'GET',
  timeout = 10_000,
  headers = {},
}: HealthCheck): Promise<{ status: number; ok: boolean }> {
  if (!URL.canParse(url)) throw new KelvraLocalError('[HealthCheck] Invalid URL - cannot extract hostname')
  const { protocol, hostname, port, pathname, search } = new URL(url)
  const ip = protocol === 'https:' && isSniSupported() ? await getSelectedIpForHost(hostname) : null
  // `port` is empty for a scheme's default port, hence the fallback to 443.
  const byAddress = ip
    ? await sniRequest({
        ip,
        hostname,
        port: Number(port || 443),
        path: pathname + search,
        method,
        headers,
        timeout,
      }).catch(() => undefined)
    : undefined
  // The second attempt starts with the full `timeout` again.
  const status =
    byAddress?.statusCode ??
    (await platform.requests.send({ url, method, headers, timeoutMs: timeout })).status
  return { status, ok: status >= 200 && status < 300 }
}
