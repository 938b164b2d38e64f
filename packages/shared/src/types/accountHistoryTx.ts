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
  replacedType?: EReplaceTxType
  replacedMethod?: EReplaceTxMethod
}
