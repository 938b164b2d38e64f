import type { ApproveInfo } from '@shared/types/approveInfo'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { SignedTx } from '@shared/types/signedTx'

/** One sent (or only signed) transaction of a send. */
export type SendTxResult = {
  signedTx: SignedTx
  decodedTx: DecodedTx
  feeInfo?: FeeInfoUnit
  approveInfo?: ApproveInfo
  /** It went out, or may have, and nobody has said yet that the network has it. */
  isUnanswered?: boolean
  /** It stays on this device. */
  isOnlySigned?: boolean
}
