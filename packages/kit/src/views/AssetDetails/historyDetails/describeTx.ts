import type { IntlShape } from 'react-intl'
import { getDisplayedActions, getStakingActionLabel, showCancelled } from '@chains/display'
import {
  buildTransfersBlock,
  type TransfersBlock,
} from '@kit/components/TxAction/transfer/buildTransfersBlock'
import { describeTransfer } from '@kit/components/TxAction/transfer/describeTransfer'
import { getApprovalTitle } from '@kit/components/TxAction/tokenApprove/getApprovalTitle'
import {
  getTxActionTokenApproveInfo,
  type TxActionTokenApproveInfo,
} from '@kit/components/TxAction/tokenApprove/getTxActionTokenApproveInfo'
import { translateServerLabel } from '@kit/components/TxAction/common/translateServerLabel'
import { getUnknownActionInfo } from '@kit/components/TxAction/unknown/getUnknownActionInfo'
import { EDecodedTxActionType, EDecodedTxDirection, EReplaceTxType } from '@shared/enums/decodedTx'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'

export type TxDescription = {
  title: string
  transfers: TransfersBlock[]
  /** The account didn't send it. */
  isUnsigned?: boolean
  approval?: TxActionTokenApproveInfo
}

const toBlocks = (transfers: DecodedTxTransferInfo[], direction: EDecodedTxDirection) =>
  transfers.length > 0 ? buildTransfersBlock({ '': transfers }, direction) : []

/** What the transaction does, under the name that its row in the history has. */
export function describeTx({
  historyTx,
  isUTXO,
  intl,
}: {
  historyTx: AccountHistoryTx
  isUTXO?: boolean
  intl: IntlShape
}): TxDescription {
  const { decodedTx, swapInfo, stakingInfo, replacedType } = historyTx
  if (replacedType === EReplaceTxType.Cancel) {
    const { actions } = showCancelled(historyTx)
    const sends = actions.flatMap(({ assetTransfer }) => assetTransfer?.sends ?? [])
    // It pays nothing to the account itself.
    const stopped = sends.filter(({ amount }) => toDecimal(amount).gt(0))
    return {
      title: intl.formatMessage({ id: ETranslations.transaction_cancel }),
      transfers: toBlocks(stopped, EDecodedTxDirection.OUT),
    }
  }
  const [action = { type: EDecodedTxActionType.UNKNOWN }] = getDisplayedActions({ decodedTx })
  switch (action.type) {
    case EDecodedTxActionType.ASSET_TRANSFER: {
      const description = describeTransfer({ action, decodedTx, swapInfo, stakingInfo, isUTXO, intl })
      const { title, isUnsigned, sends, receives } = description
      const transfers = [
        ...toBlocks(sends, EDecodedTxDirection.OUT),
        ...toBlocks(receives, EDecodedTxDirection.IN),
      ]
      return { title, isUnsigned, transfers }
    }
    case EDecodedTxActionType.TOKEN_APPROVE: {
      const approval = getTxActionTokenApproveInfo({ action })
      return { title: getApprovalTitle(approval, intl), transfers: [], approval }
    }
    case EDecodedTxActionType.FUNCTION_CALL: {
      const { label, functionName } = action.functionCall ?? {}
      const title = stakingInfo
        ? getStakingActionLabel({ stakingInfo })
        : translateServerLabel(label || functionName, intl)
      const otherTitle = intl.formatMessage({ id: ETranslations.transaction__contract_interaction })
      return { title: title || otherTitle, transfers: [] }
    }
    default:
      return { title: getUnknownActionInfo({ action, decodedTx }, intl).title, transfers: [] }
  }
}
