import type { EReplaceTxType } from '@shared/enums/decodedTx'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'
import type { StakingInfo } from '@shared/types/stakingInfo'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import type { TxActionListRowProps } from './common/TxActionCommonListView'

/** What every view of an action takes. */
export type TxActionViewProps = {
  action: DecodedTxAction
  decodedTx: DecodedTx
  /** Settings of the row, which win over the view's own. */
  componentProps?: Partial<TxActionListRowProps>
  /** What is left of a whole balance to send, once the fee is known. */
  nativeTokenTransferAmountToUpdate?: { isMaxSend: boolean; amountToUpdate: string }
  isSendNativeToken?: boolean
  showIcon?: boolean
  /** Rows of a table, on wide screens. */
  tableLayout?: boolean
  replaceType?: EReplaceTxType
  swapInfo?: SwapTxInfo
  stakingInfo?: StakingInfo
  /** Follow the user's choice to hide values. */
  hideValue?: boolean
}
