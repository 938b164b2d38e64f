import type { ServerNetwork } from '@shared/types/serverNetwork'
import { IMPL_EVM, IMPL_SOL, IMPL_TRON } from './chainImpls'
import { getPresetNetworks } from './presetNetworks'

const impls = [IMPL_EVM, IMPL_SOL, IMPL_TRON]

/** Networks whose history entries carry a risk level from the wallet server. */
export function getNetworksSupportFilterScamHistory(): ServerNetwork[] {
  return getPresetNetworks().filter(
    ({ impl, isTestnet, backendIndex }) => impls.includes(impl) && !isTestnet && backendIndex,
  )
}
