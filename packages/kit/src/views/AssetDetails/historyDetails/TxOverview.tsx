import { useIntl } from 'react-intl'
import { SizableText, YStack } from '@components/index'
import { ApprovedAmount } from '@kit/components/TxAction/tokenApprove/ApprovedAmount'
import { TransferAmounts } from '@kit/components/TxAction/transfer/TransferAmounts'
import { getTxStatusTextProps } from './getTxStatusTextProps'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { TxDescription } from './describeTx'
import { ReplaceTxActions } from './ReplaceTxActions'

type TxOverviewProps = { historyTx: AccountHistoryTx; description: TxDescription }

/** What moved, how far it has come, and what can be done about it. */
export function TxOverview({ historyTx, description: { transfers, approval } }: TxOverviewProps) {
  const { formatMessage } = useIntl()
  const { key, color } = getTxStatusTextProps(historyTx.decodedTx.status)
  return (
    <YStack alignItems="center" gap="$4" px="$5" pt="$3" pb="$5">
      {transfers.length > 0 && <TransferAmounts blocks={transfers} size="$headingXl" hideValue />}
      {approval && <ApprovedAmount info={approval} size="$headingXl" hideValue />}
      <SizableText role="status" size="$bodyLgMedium" color={color}>
        {formatMessage({ id: key })}
      </SizableText>
      <ReplaceTxActions historyTx={historyTx} />
    </YStack>
  )
}
