import { IMPL_EVM } from './chainImpls'
import { getPresetNetworks } from './presetNetworks'

/** Networks, by id, whose token approvals the wallet server can list. */
export function getNetworksSupportBulkRevokeApproval(): Record<string, true> {
  const networks = getPresetNetworks().filter(
    ({ impl, isTestnet, backendIndex }) => impl === IMPL_EVM && !isTestnet && backendIndex,
  )
  return Object.fromEntries(networks.map((network) => [network.id, true]))
}
