import type { ApproveInfo } from '@shared/types/approveInfo'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { LeftBehind } from '@shared/types/leftBehind'
import type { StakingInfo } from '@shared/types/stakingInfo'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import type { TransferInfo } from '@shared/types/transferInfo'

/** A transaction ready to be signed. Only its own chain knows the form of `encodedTx`. */
export type UnsignedTx<EncodedTx = unknown> = {
  encodedTx: EncodedTx
  /** What it has become for the network, where that takes a node; hex. Made right before the signature. */
  rawTxUnsigned?: string
  accountId?: string
  networkId?: string
  indexedAccountId?: string
  nonce?: number
  /** It was the next free one. Until this goes out, another payment may take it. */
  hasNextNonce?: boolean
  payload?: Record<string, unknown>
  txSize?: number
  /** What amount and fee can be paid with, in coins, where that isn't simply the balance. */
  spendable?: string
  leftBehind?: LeftBehind
  transfersInfo?: TransferInfo[]
  approveInfo?: ApproveInfo
  swapInfo?: SwapTxInfo
  stakingInfo?: StakingInfo
  feeInfo?: FeeInfoUnit
  /** Made by the app's own swap screens. */
  isInternalSwap?: boolean
  /** Made by the app's own send page. */
  isInternalTransfer?: boolean
  disableMev?: boolean
  /** Tells the steps of one send apart, so that none is sent twice. */
  uuid?: string
  isKRC20RevealTx?: boolean
}
