import { KelvraLocalError } from '@shared/errors'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { httpClient } from '@shared/request/httpClient'
import { sendThroughPlatform } from '@shared/request/sendThroughPlatform'
import { isSniSupported } from '@shared/request/sniRequest'
import axios from 'axios'
import type { AxiosAdapter, AxiosError, CreateAxiosDefaults } from 'axios'
import { getRootDomain } from './getRootDomain'
import { getSelectedIpForHost } from './getSelectedIpForHost'
import { mayRepeatRequest } from './mayRepeatRequest'
import { reportRequestFailure } from './reportRequestFailure'

const resolveTransport = (adapter: CreateAxiosDefaults['adapter']): AxiosAdapter => {
  try {
    return axios.getAdapter(adapter)
  } catch {
    if (Array.isArray(adapter)) throw new KelvraLocalError('Unable to resolve adapter function')
    const info = `[IpTableAdapter] Unable to resolve adapter, type: ${typeof adapter}`
    defaultLogger.ipTable.request.error({ info })
    throw new KelvraLocalError('IP Table Adapter: Unable to perform fallback request on this platform')
  }
}

/** No reply came, and nobody called the request off. */
const isRouteFailure = (error: unknown): error is AxiosError =>
  axios.isAxiosError(error) && !axios.isCancel(error) && !error.response

/**
 * A transport that connects to the address selected for a request's host, and goes by the host's name where none is
 * selected. When the address fails, the name is tried too, unless the server may have acted on the request already.
 */
export function createIpTableAdapter({
  adapter = httpClient.defaults.adapter,
}: CreateAxiosDefaults): AxiosAdapter {
  return async (config) => {
    const sendByName = resolveTransport(adapter)
    const address = axios.getUri(config)
    if (!URL.canParse(address)) return sendByName(config)
    const { protocol, hostname } = new URL(address)
    const domain = getRootDomain(hostname)

    // Only https can prove who answers at an address.
    const ip = protocol === 'https:' && isSniSupported() ? await getSelectedIpForHost(hostname) : null
    if (!ip) {
      return sendByName(config).catch((error: unknown) => {
        if (isRouteFailure(error)) {
          reportRequestFailure({ domain, requestType: 'domain', target: hostname, error: error.message })
        }
        throw error
      })
    }
    return sendThroughPlatform(config, { ip }).catch((error: unknown) => {
      if (!isRouteFailure(error)) throw error
      reportRequestFailure({ domain, requestType: 'ip', target: ip, error: error.message })
      if (!mayRepeatRequest(error)) throw error
      return sendByName(config)
    })
  }
}
