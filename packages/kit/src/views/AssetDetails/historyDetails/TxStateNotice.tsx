import { useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Alert, Button } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useVaultSettings } from '@kit/hooks/useVaultSettings'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { ESendingState } from '@shared/enums/sendingState'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalAssetDetailRoutes, type ModalAssetDetailParamList } from '@shared/routes'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { explainState } from './explainState'
import type { EarlierPayment } from './findEarlier'
import { useReplaceTx } from './useReplaceTx'

type TxStateNoticeProps = { historyTx: AccountHistoryTx; earlier?: EarlierPayment }

/** Why a payment still waits, or what became of it, in words. */
export function TxStateNotice({ historyTx, earlier }: TxStateNoticeProps) {
  const intl = useIntl()
  const navigation = useAppNavigation<ModalAssetDetailParamList>()
  const { canReplaceTx } = useReplaceTx(historyTx)
  const { paymentsRunOut: endsByItself } = useVaultSettings(historyTx.decodedTx) ?? {}
  const [isSending, setIsSending] = useState(false)
  const [title, ...others] = explainState({ historyTx, canReplaceTx, endsByItself, earlier, intl })
  if (!title) return null

  const { accountId, networkId } = historyTx.decodedTx
  const earlierTx = typeof earlier === 'object' ? earlier : undefined
  const { HistoryDetails } = EModalAssetDetailRoutes
  const sendAgain = async () => {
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
        action={
          earlierTx && {
            primary: intl.formatMessage({ id: ETranslations.global_view }),
            onPrimaryPress: () =>
              navigation.push(HistoryDetails, { accountId, networkId, historyTx: earlierTx }),
          }
        }
      />
      {isAsleep && (
        <Button size="small" loading={isSending} onPress={sendAgain}>
          {intl.formatMessage({ id: ETranslations.send_again })}
        </Button>
      )}
    </>
  )
}
