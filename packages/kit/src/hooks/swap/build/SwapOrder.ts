import type { ESwapNetworkFeeLevel, ESwapTabSwitchType } from '@shared/enums/swap'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'

/** What the user reviews: nothing in it changes any more, whatever the form shows meanwhile. */
export type SwapOrder = {
  quote: SwapQuoteResult
  swapType: ESwapTabSwitchType
  /** Who pays, on the paid token's network. */
  accountId: string
  networkId: string
  indexedAccountId?: string
  address: string
  receivingAddress: string
  receivingAccountId?: string
  /** Percent. */
  slippage: number
  /** Of a limit order: how many seconds it stays open, and whether it may fill in parts. */
  expirationTime?: number
  limitPartiallyFillable?: boolean
  /** As its form showed it: of one paid token, or reversed, of one received. */
  limitPrice?: { text: string; isReversed: boolean }
  isUnlimitedApproval: boolean
  networkFeeLevel?: ESwapNetworkFeeLevel
  /** Of all steps, in the network's coin. Missing if it wasn't shown yet. */
  networkFee?: string
  /** Others may see it before it is in a block, and trade ahead of it. */
  disableMev?: boolean
  /** Which form it comes from. */
  createFrom?: 'modal' | 'swapPage'
}
