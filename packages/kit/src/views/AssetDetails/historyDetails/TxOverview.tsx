import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Alert, SizableText, XStack, YStack } from '@components/index'
import { Token } from '@kit/components/Token/Token'
import { hasFailed } from '@kit/components/TxAction/common/hasFailed'
import { ApprovedAmount } from '@kit/components/TxAction/tokenApprove/ApprovedAmount'
import { TransferAmounts } from '@kit/components/TxAction/transfer/TransferAmounts'
import { useAnswer } from '@kit/hooks/useAnswer'
import { EReplaceTxType } from '@shared/enums/decodedTx'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { TxDescription } from './describeTx'
import { findEarlier, type EarlierPayment } from './findEarlier'
import { getTxStatusTextProps } from './getTxStatusTextProps'
import { NewTokens } from './NewTokens'
import { ReplaceTxActions } from './ReplaceTxActions'
import { TxStateNotice } from './TxStateNotice'

type TxOverviewProps = { historyTx: AccountHistoryTx; description: TxDescription }

/** What moved, how far it has come, and what can be done about it. */
export function TxOverview({ historyTx, description: { transfers, isUnsigned, approval } }: TxOverviewProps) {
  const { formatMessage } = useIntl()
  const { status, networkId } = historyTx.decodedTx
  const [knownHere, setKnownHere] = useState<{ earlier?: EarlierPayment }>()
  // The entry is a new one with each look at it.
  const { answer: known = knownHere } = useAnswer(
    async () => ({ earlier: await findEarlier(historyTx, setKnownHere) }),
    [historyTx],
  )
  const { key, color } = getTxStatusTextProps(status, {
    isReplaced: historyTx.replacedBy !== undefined,
    sending: historyTx.sending,
    payout: historyTx.swapInfo?.payout,
  })
  return (
    <YStack alignItems="center" gap="$4" px="$5" pt="$3" pb="$5">
      {transfers.length > 0 && (
        <TransferAmounts
          blocks={transfers}
          networkId={networkId}
          size="$headingXl"
          hideValue
          hasFailed={hasFailed(status)}
          isCancelled={historyTx.replacedType === EReplaceTxType.Cancel}
          isShort={historyTx.swapInfo !== undefined}
        />
      )}
      {approval && (
        <XStack alignItems="center" gap="$3">
          <Token
            size="md"
            tokenImageUri={approval.approveIcon}
            symbol={approval.approveSymbol}
            tokenAddress={approval.tokenAddress}
            networkId={networkId}
          />
          <ApprovedAmount info={approval} networkId={networkId} size="$headingXl" hideValue />
        </XStack>
      )}
      <SizableText role="status" size="$bodyLgMedium" color={color}>
        {formatMessage({ id: key })}
      </SizableText>
      {isUnsigned && (
        <Alert
          type="warning"
          icon="ErrorOutline"
          title={formatMessage({ id: ETranslations.history_not_sent_by_you_desc })}
        />
      )}
      <NewTokens historyTx={historyTx} />
      <TxStateNotice historyTx={historyTx} earlier={known?.earlier} />
      {/* Shown earlier, a quick press would pay more for what has to wait anyway. */}
      {known && <ReplaceTxActions historyTx={historyTx} isLater={known.earlier !== undefined} />}
    </YStack>
  )
}
