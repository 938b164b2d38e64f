import type { EProtocolOfExchange, ESwapTxHistoryStatus } from '@shared/enums/swap'
import type { SwapNetwork } from '@shared/types/swapNetwork'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import type { SwapToken } from '@shared/types/swapToken'

type NetworkOfSwap = Pick<SwapNetwork, 'networkId' | 'name' | 'symbol' | 'logoURI'>

/** One swap, bridge or order that the app sent. Amounts are in token units. */
export type SwapHistoryItem = {
  status: ESwapTxHistoryStatus
  /** The symbol of the currency in which its values were shown. */
  currency?: string
  /** Whose it is. */
  accountInfo: {
    sender: { accountId?: string; networkId: string }
    receiver: { accountId?: string; networkId: string }
  }
  txInfo: {
    txId?: string
    /** Before any speed-up or cancellation. */
    firstTxId?: string
    /** The transaction has done its part. Who was to pay out for it may still have failed. */
    isPaid?: boolean
    orderId?: string
    /** The order id tells it from others, not the transaction. */
    useOrderId?: boolean
    /** On one network: the transaction only brings the coins to somebody who pays out later. */
    isPaidOutLater?: boolean
    /** Of a bridge: the transaction on the receiving network. */
    receiverTransactionId?: string
    sender: string
    receiver: string
    /** In coins of the paying network. */
    gasFeeInNative?: string
  }
  baseInfo: {
    fromToken: SwapToken
    toToken: SwapToken
    fromAmount: string
    /** Empty when nobody can tell how much has arrived. */
    toAmount: string
    fromNetwork?: NetworkOfSwap
    toNetwork?: NetworkOfSwap
  }
  swapInfo: {
    provider: SwapQuoteResult['info']
    protocol: EProtocolOfExchange
    /** Units of the receiving token for one of the paid. */
    instantRate?: string
    otherFeeInfos?: { token: SwapToken; amount: string }[]
    /** Goes to the server with questions about it. */
    ctx?: unknown
    supportUrl?: string
  }
  date: { created: number; updated: number }
}
