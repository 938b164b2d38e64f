import type { EProtocolOfExchange, ESwapQuoteKind } from '@shared/enums/swap'
import type { SwapOrderMessage } from '@shared/types/swapSignedOrder'
import type { SwapPresetToken } from '@shared/types/swapPresetToken'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'

export type SwapTokensRequest = {
  protocol: EProtocolOfExchange
  networkId: string
  keywords?: string
  limit: number
  accountAddress?: string
  accountNetworkId?: string
  accountXpub?: string
  withCheckInscription?: boolean
  skipReservationValue: boolean
  onlyAccountTokens?: boolean
}

export type SwapTokenDetailRequest = {
  protocol: EProtocolOfExchange
  networkId: string
  accountAddress?: string
  /** Empty for the network's native coin. */
  contractAddress: string
  xpub?: string
  withCheckInscription?: boolean
}

type SwapPair = {
  fromTokenAddress: string
  toTokenAddress: string
  /** In token units, as all amounts here. */
  fromTokenAmount?: string
  toTokenAmount?: string
  fromNetworkId: string
  toNetworkId: string
  protocol: EProtocolOfExchange
  userAddress?: string
  receivingAddress?: string
  /** Percent. */
  slippagePercentage?: number
  kind?: ESwapQuoteKind
}

export type SwapQuoteRequest = SwapPair & {
  /** The server picks the slippage. */
  autoSlippage?: boolean
  /** The node that answers must know this block. */
  blockNumber?: number
  /** How many seconds an order stays open. */
  expirationTime?: number
  limitPartiallyFillable?: boolean
  /** The price of a limit order: units of the received token for one of the paid. */
  userMarketPriceRate?: string
  /** Joined by ",". */
  denyCrossChainProvider?: string
  denySingleSwapProvider?: string
  walletDeviceType?: string
}

export type SwapBuildRequest = SwapPair & {
  provider: string
  quoteResultCtx?: unknown
  walletType?: string
}

export type SwapStateRequest = {
  txId?: string
  protocol?: EProtocolOfExchange
  provider?: string
  ctx?: unknown
  networkId: string
  toTokenAddress?: string
  receivedAddress?: string
  orderId?: string
}

/** `amount` is in token units. */
export type SwapAllowanceRequest = {
  networkId: string
  tokenAddress: string
  spenderAddress: string
  walletAddress: string
  amount: string
}

export type SwapAllowance = {
  isApproved: boolean
  /** What the spender may move now, in token units. */
  allowance: string
  /** The token takes a new approval only once the old one is taken back. */
  shouldResetApprove?: boolean
}

/** An order with its owner's signature. */
export type SwapOrderPlacement = {
  networkId: string
  provider: string
  userAddress: string
  order: SwapOrderMessage
  signature: string
  signingScheme: 'eip712'
}

export type CancelLimitOrdersRequest = {
  networkId: string
  /** Joined by ",". */
  orderIds: string
  userAddress: string
  provider: string
  signature: string
  signingScheme: string
}

export type SpeedSwapConfig = {
  provider: string
  speedConfig: {
    /** Percent. */
    slippage: number
    spenderAddress: string
    defaultTokens: SwapPresetToken[]
    /** Where a swap can take a route that hides it from front-running. */
    swapMevNetConfig: string[]
  }
  supportSpeedSwap: boolean
}

/** What of a network's coin a swap must leave for fees, in coins. */
export type SwapNativeTokenConfig = { networkId: string; reserveGas: string }

export type PerpDepositQuoteRequest = {
  fromNetworkId: string
  fromTokenAmount: string
  fromTokenAddress: string
  userAddress: string
  receivingAddress: string
}

export type PerpDepositQuote = {
  /** The value is a decimal number. */
  tx: string | { to: string; data: string; value: string }
  /** What arrives is in the exchange's dollars. */
  result: SwapQuoteResult
}
