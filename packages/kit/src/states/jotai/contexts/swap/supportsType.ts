import { ESwapTabSwitchType } from '@shared/enums/swap'
import type { SwapNetwork } from '@shared/types/swapNetwork'

/** Whether a tab of the form can be used with the network's tokens. */
export function supportsType(network: SwapNetwork, type: ESwapTabSwitchType): boolean {
  const { supportSingleSwap, supportCrossChainSwap, supportLimit } = network
  if (type === ESwapTabSwitchType.BRIDGE) return Boolean(supportCrossChainSwap)
  return Boolean(type === ESwapTabSwitchType.LIMIT ? supportLimit : supportSingleSwap)
}
