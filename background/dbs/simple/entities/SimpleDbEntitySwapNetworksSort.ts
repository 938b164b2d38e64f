/*
 * Stores a list of networks whose sequence is itself the setting; reading and writing go through
 * the inherited methods.
 */
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

type SwapNetwork = {
  networkId: string
  supportCrossChainSwap?: boolean
  supportSingleSwap?: boolean
  supportLimit?: boolean
} & Record<string, unknown>

/** In the user's order. */
export class SimpleDbEntitySwapNetworksSort extends SimpleDbEntityBase<{ data: SwapNetwork[] }> {
  readonly entityName = simpleDbEntityNames.swapNetworksSort
}
