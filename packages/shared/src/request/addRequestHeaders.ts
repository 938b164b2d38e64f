import type { InternalAxiosRequestConfig } from 'axios'
import { checkRequestIsKelvraDomain } from './checkRequestIsKelvraDomain'
import { getRequestHeaders } from './getRequestHeaders'

/** Only our own servers get the standard headers; one that the caller set stays. */
export async function addRequestHeaders(
  config: InternalAxiosRequestConfig,
): Promise<InternalAxiosRequestConfig> {
  if (await checkRequestIsKelvraDomain({ config })) {
    for (const [name, value] of Object.entries(await getRequestHeaders()))
      config.headers.set(name, value, false)
  }
  return config
}
