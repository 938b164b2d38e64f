import type { EProtocolOfExchange } from '@shared/enums/swap'
import type { SwapToken } from '@shared/types/swapToken'

export type SwapSide = {
  /** In token units. Empty when nobody can tell how much has arrived. */
  amount: string
  token: SwapToken
  accountInfo: { accountId: string; networkId: string }
}

/** The swap or bridge that a transaction carries out. */
export type SwapTxInfo = {
  protocol: EProtocolOfExchange
  sender: SwapSide
  receiver: SwapSide
  accountAddress: string
  receivingAddress: string
  /**
   * Of what somebody else pays out, once the transaction has paid them: how far that is. Missing when it has arrived, and
   * where the transaction does it all.
   */
  payout?: 'waiting' | 'failed' | 'unknown'
  /** Of a bridge: the transaction that brought it, on the receiving network. */
  payoutTxId?: string
  /** The transaction only pays this address: whatever comes back for it is the provider's word alone. */
  payee?: string
  /** A node has tried the transaction out, and what differs from the order was named. */
  isTried?: boolean
  /** Milliseconds: when the provider made the transaction. Missing where it has no price. */
  builtAt?: number
  /** The server's answer, whole. */
  swapBuildResData: {
    result: {
      info: { provider: string; providerName: string; providerLogo?: string }
      fee?: { percentageFee?: number; otherFeeInfos?: { token: SwapToken; amount: string }[] }
    }
    orderId?: string
    swftOrder?: { orderId: string }
    changellyOrder?: { orderId: string }
    OKXTxObject?: Record<string, unknown>
    /** The coins go to the provider, who pays out by itself. */
    deposit?: { to: string; amount: string; memo?: string }
    /** Goes back to the server with questions about the order. */
    ctx?: unknown
  }
}
