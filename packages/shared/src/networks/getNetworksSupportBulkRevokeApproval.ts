import { FALLBACK_NETWORK_ID } from '@shared/constants/buildSettings'
import { IMPL_EVM } from './chainImpls'
import { getPresetNetworks } from './presetNetworks'

/** Networks, by id, whose token approvals are shown among those of all networks. */
export function getNetworksSupportBulkRevokeApproval(): Record<string, true> {
  const networks = getPresetNetworks().filter(
    ({ id, impl, isTestnet, backendIndex }) =>
      // Where the app starts on a test network, that one counts.
      impl === IMPL_EVM && (!isTestnet || id === FALLBACK_NETWORK_ID) && backendIndex,
  )
  return Object.fromEntries(networks.map((network) => [network.id, true]))
}
