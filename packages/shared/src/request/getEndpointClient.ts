import type { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'
import { getEndpointInfo } from '@shared/endpoints/endpoints'
import { createAxiosWithIpTable } from '@shared/ipTable/createAxiosWithIpTable'
import type { AxiosInstance } from 'axios'

/**
 * The client of a family of our own servers. An answer that isn't a success rejects, unless `autoHandleError` is
 * false: then the caller passes it to `handleServerError`.
 */
export async function getEndpointClient({
  name,
  autoHandleError = true,
}: {
  name: EServiceEndpointEnum
  autoHandleError?: boolean
}): Promise<AxiosInstance> {
  const { endpoint } = await getEndpointInfo({ name })
  return createAxiosWithIpTable({ baseURL: endpoint, autoHandleError })
}
