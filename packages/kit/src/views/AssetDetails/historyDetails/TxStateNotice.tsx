import { useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Alert, Button } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useVaultSettings } from '@kit/hooks/useVaultSettings'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { ESendingState } from '@shared/enums/sendingState'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { checkHasGap } from './checkHasGap'
import { explainState } from './explainState'
import { useReplaceTx } from './useReplaceTx'

/** Why a payment still waits, or what became of it, in words. */
export function TxStateNotice({ historyTx }: { historyTx: AccountHistoryTx }) {
  const intl = useIntl()
  const { canReplaceTx } = useReplaceTx(historyTx)
  const { paymentsRunOut: endsByItself } = useVaultSettings(historyTx.decodedTx) ?? {}
  const [isSending, setIsSending] = useState(false)
  // The entry is a new one with each look at it.
  const { result: hasGap = false } = usePromiseResult(
    () => checkHasGap(historyTx).catch(() => false),
    [historyTx],
  )
  const [title, ...others] = explainState({ historyTx, canReplaceTx, endsByItself, hasGap, intl })
  if (!title) return null

  const sendAgain = async () => {
    const { accountId, networkId } = historyTx.decodedTx
    setIsSending(true)
    await tryWithToast(() =>
      backgroundApiProxy.serviceJournal.sendAgain({ accountId, networkId, historyId: historyTx.id }),
    )
    setIsSending(false)
    appEventBus.emit(EAppEventBusNames.HistoryTxStatusChanged, undefined)
  }
  const isAsleep =
    historyTx.decodedTx.status !== EDecodedTxStatus.Confirmed && historyTx.sending === ESendingState.Asleep
  return (
    <>
      <Alert
        alignSelf="stretch"
        icon="InfoCircleOutline"
        title={title}
        description={others.length > 0 ? others.join(' ') : undefined}
      />
      {isAsleep && (
        <Button size="small" loading={isSending} onPress={sendAgain}>
          {intl.formatMessage({ id: ETranslations.send_again })}
        </Button>
      )}
    </>
  )
}
