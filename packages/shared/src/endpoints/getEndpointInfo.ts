/*
 * Pairs a server family's name with its base address. An empty address, which the map's type
 * allows, ends in a `KelvraError` here, so callers don't build a URL on it.
 */
import { KelvraError } from '@shared/errors'
import type { EServiceEndpointEnum } from './EServiceEndpointEnum'
import { getEndpointByServiceName } from './getEndpointByServiceName'

export type EndpointInfo = { name: EServiceEndpointEnum; endpoint: string }

export const getEndpointInfo = async ({ name }: { name: EServiceEndpointEnum }): Promise<EndpointInfo> => {
  const endpoint = await getEndpointByServiceName(name)
  if (!endpoint) throw new KelvraError(`Invalid endpoint name:${name}`)
  return { name, endpoint }
}
