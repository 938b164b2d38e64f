import { MC_NODE_URL } from '@shared/constants/buildSettings'
import { presetNetworksMap } from '@shared/networks/presetNetworks'

/** Nodes that come with the app, by network id: for networks of which the wallet server has no data. */
export const builtInRpcs: ReadonlyMap<string, string> = new Map([[presetNetworksMap.mc.id, MC_NODE_URL]])
