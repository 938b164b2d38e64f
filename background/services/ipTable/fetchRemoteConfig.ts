/*
 * Downloads the address table with a single request and turns every failure into a log entry and
 * null, so that the caller has one case to handle. The result is parsed but not checked, which is
 * why `fetchAndMergeRemoteConfig` verifies its signature before use.
 */
import { platform } from '@platform/index'
import { replyText } from '@platform/ports/replyText'
import { RequestError } from '@platform/ports/requests'
import { IP_TABLE_CDN_URL } from '@shared/constants/buildSettings'
import { describeFailure } from '@shared/ipTable/describeFailure'
import type { IpTableConfig } from '@shared/ipTable/IpTableConfig'
import { IP_TABLE_CDN_FETCH_TIMEOUT_MS } from '@shared/ipTable/ipTableConstants'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { getRequestHeaders } from '@shared/request/requestHeaders'

const { request: log } = defaultLogger.ipTable

const describeFetchFailure = (error: unknown): string => {
  // Whatever isn't a request error ends up here, such as the SyntaxError of a body that isn't
  // JSON.
  if (!(error instanceof RequestError)) return `CDN fetch error: ${describeFailure(error)}`
  return error.kind === 'timeout'
    ? `CDN fetch timeout after ${IP_TABLE_CDN_FETCH_TIMEOUT_MS} ms`
    : `CDN fetch failed: ${error.message}`
}

/** What the CDN offers, which nobody has vouched for yet. Null when there is nothing; never rejects. */
export async function fetchRemoteConfig(): Promise<IpTableConfig | null> {
  log.info({ info: `[IpTable] Fetching remote config from: ${IP_TABLE_CDN_URL}` })
  try {
    const reply = await platform.requests.send({
      url: IP_TABLE_CDN_URL,
      headers: await getRequestHeaders(),
      timeoutMs: IP_TABLE_CDN_FETCH_TIMEOUT_MS,
    })
    if (reply.status < 200 || reply.status >= 300) {
      log.error({ info: `[IpTable] CDN fetch failed: ${reply.status}` })
      return null
    }
    const text = replyText(reply)
    // An empty body is never parsed, as JSON.parse would throw on it. The text "null" parses and
    // ends in the same branch below. The type is only asserted: no field is looked at here.
    const table: IpTableConfig | null = text ? JSON.parse(text) : null
    if (!table) {
      log.error({ info: '[IpTable] CDN returned empty config' })
      return null
    }
    log.info({ info: `[IpTable] Remote config fetched successfully, version: ${table.version}` })
    return table
  } catch (error) {
    log.error({ info: `[IpTable] ${describeFetchFailure(error)}` })
    return null
  }
}
