import type { ESendPreCheckTimingEnum } from '@shared/enums/sendPreCheckTiming'
import type { ESwapTabSwitchType } from '@shared/enums/swap'
import type { ApproveInfo } from '@shared/types/approveInfo'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import type { TokenInfo } from '@shared/types/tokenInfo'
import type { TransferInfo } from '@shared/types/transferInfo'
import type { TransferPayload } from '@shared/types/transferPayload'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import type {
  NativeAmountInfo,
  NonceInfo,
  TokenApproveInfo,
  TronResourceRentalInfo,
} from '@shared/types/unsignedTxUpdates'
import type { WrappedInfo } from '@shared/types/wrappedInfo'

/** What a transaction is to do. The first one that is set counts, in this order. */
export type BuildEncodedTxParams = {
  transfersInfo?: TransferInfo[]
  approveInfo?: ApproveInfo
  wrappedInfo?: WrappedInfo
  specifiedFeeRate?: string
}

export type BuildUnsignedTxParams = BuildEncodedTxParams & {
  /** Ready made, as from a dapp. */
  encodedTx?: unknown
  /** Of the transaction that goes out right before this one. */
  prevNonce?: number
  feeInfo?: FeeInfoUnit
  swapInfo?: SwapTxInfo
}

/** What is asked of a trial. The coin has no address. */
export type OrderTrial = {
  encodedTx: unknown
  /** What the order needs, which may not be in a block yet. */
  approval?: { token: string; spender: string; amount: bigint }
  /** Who might lose or get how much of what. */
  holdings: Holding[]
  /** The tokens that the order names. A coin that is only wrapped on the way is a coin. */
  traded: string[]
}

type Holding = { token: string; owner: string }

/** In the smallest unit. */
export type HoldingChange = Holding & { units: bigint }

export type UpdateUnsignedTxParams = {
  unsignedTx: UnsignedTx
  feeInfo?: FeeInfoUnit
  nonceInfo?: NonceInfo
  nativeAmountInfo?: NativeAmountInfo
  tokenApproveInfo?: TokenApproveInfo
  dataInfo?: { data: string }
  feeInfoEditable?: boolean
  tronResourceRentalInfo?: TronResourceRentalInfo
}

/** What a call of an exchange does, by its own words. Amounts are in the smallest unit, a native coin has no address. */
export type SwapCall = {
  /** The contract that is called. */
  target: string
  fromToken: string
  /** The most that it takes. */
  paid: bigint
  toToken: string
  leastReceived: bigint
  /** Missing: who signs. */
  recipient?: string
}

export type BuildDecodedTxParams = {
  unsignedTx: UnsignedTx
  transferPayload?: TransferPayload
  saveToLocalHistory?: boolean
  isToContract?: boolean
}

export type PrecheckUnsignedTxParams = {
  unsignedTx: UnsignedTx
  precheckTiming: ESendPreCheckTimingEnum
  nativeAmountInfo?: NativeAmountInfo
  feeInfo?: FeeInfoUnit
}

export type ValidateSendAmountParams = {
  /** In token units, as is the balance. Empty while nobody knows it. */
  amount: string
  tokenBalance: string
  /** The recipient as it was typed. */
  to: string
  isNative?: boolean
}

/** A call that came ready made with the quote of a swap. */
export type SwapCallParams = {
  okxTx: {
    from: string
    to: string
    /** What goes along with the call, in the coin's smallest unit. */
    value: string
    data: string
    /** Tron: names the called function, as JSON. */
    signatureData?: string[]
  }
  fromTokenInfo?: TokenInfo
  type?: ESwapTabSwitchType
}

/** In coins. */
export type TokenActivationCost = {
  fee: string
  /** Stays in the account for as long as it holds the token. */
  deposit: string
  symbol: string
}

export type SendHookParams = { accountId: string; networkId: string; unsignedTxs: UnsignedTx[] }
