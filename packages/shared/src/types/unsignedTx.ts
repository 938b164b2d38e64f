import type { ApproveInfo } from '@shared/types/approveInfo'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { StakingInfo } from '@shared/types/stakingInfo'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import type { TransferInfo } from '@shared/types/transferInfo'

/** A transaction ready to be signed. Only its own chain knows the form of `encodedTx`. */
export type UnsignedTx<EncodedTx = unknown> = {
  encodedTx: EncodedTx
  accountId?: string
  networkId?: string
  indexedAccountId?: string
  nonce?: number
  payload?: Record<string, unknown>
  txSize?: number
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
