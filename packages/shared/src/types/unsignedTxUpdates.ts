import type { ETronResourceRentalPayType } from '@shared/enums/tronResourceRental'

// What the user or the app changes in a transaction before it is signed. Amounts are in token units.

export type NonceInfo = {
  nonce: number
  /** Nobody asked for this one: it was the next free one. */
  isNext?: boolean
}

/** `maxSendAmount`, for a send of the whole balance, wins. */
export type NativeAmountInfo = { amount?: string; maxSendAmount?: string }

/** An empty allowance changes nothing. */
export type TokenApproveInfo = { allowance: string; isUnlimited: boolean }

export type TronResourceRentalInfo = {
  isResourceRentalNeeded?: boolean
  isResourceRentalEnabled?: boolean
  isSwapTrxEnabled?: boolean
  payType?: ETronResourceRentalPayType
  createOrderParams?: Record<string, unknown>
  /** What the user agreed to pay. Without TRX beside the energy, that is `payTxFeeAmount` alone. */
  payTokenInfo?: { symbol?: string; totalAmount: string; payTxFeeAmount: string }
}
