import type { EReplaceTxMethod, EReplaceTxType } from '@shared/enums/decodedTx'
import type { DecodedTx } from '@shared/types/decodedTx'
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
}
