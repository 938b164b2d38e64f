import { memo } from 'react'
import { showCancelled } from '@chains/display'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { TxActionsListView } from '../TxActionListView/TxActionsListView'
import { TxHistoryListItemErrorBoundary } from './TxHistoryListItemErrorBoundary'

export type TxHistoryListItemProps = {
  historyTx: AccountHistoryTx
  onPress?: (historyTx: AccountHistoryTx) => unknown
  showIcon?: boolean
  tableLayout?: boolean
  hideValue?: boolean
}

export const TxHistoryListItem = memo(({ historyTx, onPress, ...looks }: TxHistoryListItemProps) => (
  <TxHistoryListItemErrorBoundary>
    <TxActionsListView
      {...looks}
      decodedTx={showCancelled(historyTx)}
      replaceType={historyTx.replacedType}
      swapInfo={historyTx.swapInfo}
      stakingInfo={historyTx.stakingInfo}
      componentProps={{
        sending: historyTx.sending,
        isReplaced: historyTx.replacedBy !== undefined,
        payout: historyTx.swapInfo?.payout,
        ...(onPress && { onPress: () => onPress(historyTx) }),
      }}
    />
  </TxHistoryListItemErrorBoundary>
))
TxHistoryListItem.displayName = 'TxHistoryListItem'
