import { supportsType } from '@kit/states/jotai/contexts/swap'
import { ESwapDirectionType, ESwapTabSwitchType } from '@shared/enums/swap'
import type { SwapNetwork } from '@shared/types/swapNetwork'
import type { SwapToken } from '@shared/types/swapToken'

/**
 * The networks whose tokens can't be chosen. What is paid may be on any that the tab of the form works with; what is
 * received must go with it, so that nothing takes the place of a paid token that was chosen before.
 */
export function findDisabledNetworks({
  networks,
  tab,
  direction,
  fromToken,
}: {
  networks: SwapNetwork[]
  tab: ESwapTabSwitchType
  direction: ESwapDirectionType
  fromToken?: SwapToken
}): string[] {
  const isAcross = tab === ESwapTabSwitchType.BRIDGE
  const paidOn = direction === ESwapDirectionType.TO ? fromToken?.networkId : undefined
  return networks
    .filter(
      (network) => !supportsType(network, tab) || (paidOn && (network.networkId === paidOn) === isAcross),
    )
    .map(({ networkId }) => networkId)
}
