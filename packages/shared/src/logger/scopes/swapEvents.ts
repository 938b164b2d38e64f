import type { ESwapTabSwitchType } from '@shared/enums/swap'

export enum ESwapEventAPIStatus {
  SUCCESS = 'success',
  FAIL = 'fail',
  PARTIAL_SUCCESS = 'partial_success',
}

/** All that the events of a swap may tell; each event picks its own. Texts are "" where there is no value. */
export type SwapEvent = {
  orderId?: string
  status?: ESwapEventAPIStatus
  /** Why the step failed. */
  message?: string
  swapType?: ESwapTabSwitchType
  quoteType?: ESwapTabSwitchType
  slippage?: string
  slippageSetting?: 'auto' | 'custom'
  /** The route as JSON text. */
  router?: string
  sourceChain?: string
  receivedChain?: string
  sourceTokenSymbol?: string
  receivedTokenSymbol?: string
  fromNetworkId?: string
  toNetworkId?: string
  fromTokenSymbol?: string
  toTokenSymbol?: string
  fromTokenAmount?: string
  toTokenAmount?: string
  /** What the chosen quote had promised. */
  quoteToTokenAmount?: string
  fromAddress?: string
  toAddress?: string
  swapProvider?: string
  swapProviderName?: string
  provider?: string
  providerName?: string
  feeType?: string
  isFirstTime?: boolean
  createFrom?: 'modal' | 'swapPage'
  networkId?: string
  accountId?: string
  encodedTx?: unknown
  isBatch?: boolean
  walletType?: string
  isAddReceiveAddress?: boolean
  isSmartMode?: boolean
  providerQuoteResult?: readonly {
    provider: string
    providerName: string
    toAmount?: string
    errorMessage?: string
  }[]
  enterFrom?: string
  selectFrom?: string
  changeFrom?: string
  changeTo?: string
  cancelFrom?: string
  chain?: string
  sellTokenAmount?: string
  cleanFrom?: string
}
