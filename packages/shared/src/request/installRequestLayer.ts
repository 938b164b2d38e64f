import type { AxiosStatic, CreateAxiosDefaults } from 'axios'
import { addRequestHeaders } from './requestHeaders'
import { checkReply } from './checkReply'
import { sendThroughPlatform } from './sendThroughPlatform'

export const REQUEST_TIMEOUT = 30_000

/**
 * Gives the client library's global instance the app's transport and checks, and has every client that it creates
 * carry them too, also those of libraries. Nothing may create a client earlier.
 */
export function installRequestLayer(client: AxiosStatic): AxiosStatic {
  const createClient = client.create
  client.defaults.adapter = (config) => sendThroughPlatform(config)
  client.interceptors.request.use(addRequestHeaders)
  client.interceptors.response.use(checkReply)

  client.create = (options: CreateAxiosDefaults = {}) => {
    const { timeout = REQUEST_TIMEOUT } = options
    const created = createClient({ ...options, timeout })
    // A removed handler leaves a gap.
    for (const handler of client.interceptors.request.handlers ?? []) {
      if (handler) created.interceptors.request.use(handler.fulfilled, handler.rejected)
    }
    for (const handler of client.interceptors.response.handlers ?? []) {
      if (handler) created.interceptors.response.use(handler.fulfilled, handler.rejected)
    }
    return created
  }
  return client
}
