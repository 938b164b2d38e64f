import type { ENFTType } from '@shared/enums/nftType'
import type { TokenInfo } from '@shared/types/tokenInfo'

/** One transfer that the user asks for, of a token or of an NFT. */
export type TransferInfo = {
  from: string
  /** The address itself, never a name. */
  to: string
  /** The app itself or an order that the user reviewed named it, which may well be a contract. */
  isOrdered?: boolean
  /** In token units; satoshis on Lightning, the number of items for an NFT. */
  amount: string
  /** All that the account has of the coin: the fee is taken off it. */
  isMaxSend?: boolean
  tokenInfo?: TokenInfo
  nftInfo?: { nftId: string; nftAddress: string; nftType: ENFTType }
  memo?: string
  paymentId?: string
  note?: string
  /** Call data, for native coins only. */
  hexData?: string
  /** Polkadot family: leave the sender enough to stay alive. */
  keepAlive?: boolean
  /** Bitcoin family: the payload of a zero-value output. */
  opReturn?: string
  xrpMemoFields?: { type?: string; format?: string; data?: string }[]
  /** What the service behind an LNURL asked to be paid; `to` is then its invoice. */
  lnurlPaymentInfo?: Record<string, unknown>
  lightningAddress?: string
  lnurl?: string
  /** Where that service is asked: the same for its address, its LNURL and its code. */
  payService?: string
}
