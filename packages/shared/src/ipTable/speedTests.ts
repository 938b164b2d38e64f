/*
 * Times one GET to the `wallet` host of a root domain, either by its name or by a given address.
 * Both tests turn failures into `Infinity` and log them instead of rejecting, so a caller can
 * compare the two results as plain numbers.
 */
import { defaultLogger } from '@shared/logger/defaultLogger'
import { getRequestHeaders } from '@shared/request/requestHeaders'
import { httpClient } from '@shared/request/httpClient'
import { isSniSupported, sniRequest } from '@shared/request/sniRequest'
import { describeFailure } from './describeFailure'
import { IP_TABLE_SPEED_TEST_TIMEOUT_MS } from './ipTableConstants'

const { request: log } = defaultLogger.ipTable

/** Milliseconds that a request takes by the domain's name; infinity when it fails, also by a refusal. */
export async function testDomainSpeed(
  rootDomain: string,
  path: string,
  timeout = IP_TABLE_SPEED_TEST_TIMEOUT_MS,
): Promise<number> {
  const startedAt = performance.now()
  const url = `https://wallet.${rootDomain}${path}`
  try {
    // The headers are awaited after the clock has started, here and in `testIpSpeed`, so both
    // times include that wait and stay comparable.
    await httpClient.create().get(url, { timeout, headers: await getRequestHeaders() })
    const elapsed = Math.round(performance.now() - startedAt)
    log.info({ info: `[IpTable] Domain speed test successful: ${url} : ${elapsed} ms` })
    return elapsed
  } catch (error) {
    log.warn({ info: `[IpTable] Domain speed test failed for ${rootDomain}: ${describeFailure(error)}` })
    return Infinity
  }
}

/** The same by an address: any answer counts, whatever its status. */
export async function testIpSpeed(
  ip: string,
  rootDomain: string,
  path: string,
  timeout = IP_TABLE_SPEED_TEST_TIMEOUT_MS,
): Promise<number> {
  const startedAt = performance.now()
  // Without SNI no address can be tried; `Infinity` is greater than any measured time, so the
  // address can't look faster.
  if (!isSniSupported()) return Infinity
  const hostname = `wallet.${rootDomain}`
  try {
    await sniRequest({ ip, hostname, path, timeout, headers: await getRequestHeaders() })
    const elapsed = Math.round(performance.now() - startedAt)
    log.info({ info: `[IpTable] IP speed test successful: ${ip} -> ${hostname}${path} : ${elapsed} ms` })
    return elapsed
  } catch (error) {
    log.warn({ info: `[IpTable] IP speed test failed for ${ip}: ${describeFailure(error)}` })
    return Infinity
  }
}
