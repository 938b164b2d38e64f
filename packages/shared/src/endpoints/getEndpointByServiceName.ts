/*
 * Picks one server family's base address from the map that `getEndpointsMap` gives at each call.
 */
import type { EServiceEndpointEnum } from './EServiceEndpointEnum'
import { getEndpointsMap } from './getEndpointsMap'

export const getEndpointByServiceName = async (name: EServiceEndpointEnum): Promise<string> =>
  (await getEndpointsMap())[name]
