/*
 * Offers the buttons for replacing a pending transaction. What is possible comes from
 * useReplaceTx, and isLater narrows it for a transaction that has to wait for another one.
 */
import { useIntl } from 'react-intl'
import { Button, XStack } from '@components/index'
import { SpeedUpAction } from '@kit/components/TxHistoryListView/SpeedUpAction'
import { EReplaceTxType } from '@shared/enums/decodedTx'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { useReplaceTx } from './useReplaceTx'

const { Cancel, SpeedUp } = EReplaceTxType

type ReplaceTxActionsProps = {
  historyTx: AccountHistoryTx
  /** Whatever fee it offers, it has to wait for another one. */
  isLater: boolean
}

/** What can be done about a transaction that takes too long. */
export function ReplaceTxActions({ historyTx, isLater }: ReplaceTxActionsProps) {
  const { formatMessage } = useIntl()
  const { canReplaceTx, canCancelTx, handleReplaceTx } = useReplaceTx(historyTx)
  // A later transaction can't gain from a higher fee, so if it can't be cancelled either, no
  // button is left to show.
  if (!canReplaceTx || (isLater && !canCancelTx)) return null
  // Where cancelling is possible, the first in line gets speed up and cancel, a later one only
  // cancel. Where it isn't, the one button speeds up the cancellation already under way.
  return (
    <XStack flexWrap="wrap" justifyContent="center" gap="$3">
      {canCancelTx ? (
        <>
          {!isLater && (
            <SpeedUpAction networkId={historyTx.decodedTx.networkId} onSpeedUp={handleReplaceTx} />
          )}
          <Button size="small" onPress={() => handleReplaceTx({ replaceType: Cancel })}>
            {formatMessage({ id: ETranslations.global_cancel })}
          </Button>
        </>
      ) : (
        <Button size="small" variant="primary" onPress={() => handleReplaceTx({ replaceType: SpeedUp })}>
          {formatMessage({ id: ETranslations.speed_up_cancellation })}
        </Button>
      )}
    </XStack>
  )
}
