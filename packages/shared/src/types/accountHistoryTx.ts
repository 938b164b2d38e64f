import type { EReplaceTxMethod, EReplaceTxType } from '@shared/enums/decodedTx'
import type { ESendingState } from '@shared/enums/sendingState'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'
import type { StakingInfo } from '@shared/types/stakingInfo'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'

/** One entry of an account's history. */
export type AccountHistoryTx = {
  id: string
  /** The app sent it. */
  isLocalCreated: boolean
  decodedTx: DecodedTx
  stakingInfo?: StakingInfo
  swapInfo?: SwapTxInfo
  /** Its id while it was pending. */
  originalId?: string
  /** The pending entry in whose place this one was sent. Only one of the two gets into a block. */
  replacedId?: string
  /** What it was sent for, or what an accelerator does to it. */
  replacedType?: EReplaceTxType
  replacedMethod?: EReplaceTxMethod
  /** Of a cancellation: what the payment was to do that it was sent to stop. */
  cancelled?: DecodedTxAction[]
  /** While it waits, or could go out again: what the network says of it. Missing: it has it. */
  sending?: ESendingState
  /** Why the network last didn't take it, in words for the user. */
  refusal?: string
  /** What took its place in the chain, where that is known. It will never get into a block itself. */
  replacedBy?: { txid?: string; isSamePayment?: boolean }
  /** Its time was over before it got into a block. */
  hasRunOut?: boolean
}
