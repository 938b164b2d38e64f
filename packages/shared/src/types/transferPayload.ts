import type { TokenInfo } from '@shared/types/tokenInfo'

/** What later steps of a send need to know beside its transactions. */
export type TransferPayload = {
  /** As the user entered it, in token units. */
  amountToSend?: string
  /** The whole balance: the fee is taken off the amount. */
  isMaxSend?: boolean
  /** The amount goes by a price: its value was typed, or a code asks for it. */
  isPriced?: boolean
  isNFT?: boolean
  originalRecipient?: string
  isToContract?: boolean
  memo?: string
  paymentId?: string
  note?: string
  tokenInfo?: TokenInfo
  isCustomHexData?: boolean
  /** TRON: the fee before free energy was claimed for this send. */
  txOriginalFee?: { totalNative: string; totalFiat: string }
  isTronResourceAutoClaimed?: boolean
}
