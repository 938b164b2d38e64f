import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Toast } from '@components/index'
import type { AppNavigation } from '@kit/hooks/useAppNavigation'
import { assetDetailsPages } from '@kit/views/AssetDetails/pages'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalAssetDetailRoutes, EModalRoutes } from '@shared/routes'
import type { SendTxResult } from '@shared/types/sendTxResult'

/** Says that a transaction is on its way, and opens its entry in the history, where it can be followed. */
export async function showSent({
  navigation,
  results: [result],
  ...account
}: {
  /** Missing: the entry stays closed. */
  navigation?: Pick<AppNavigation, 'pushModal'>
  results: SendTxResult[]
  accountId: string
  networkId: string
}): Promise<void> {
  Toast.success({ title: appLocale.intl.formatMessage({ id: ETranslations.feedback_transaction_submitted }) })
  if (!navigation) return
  // Without an answer or the page's code, the message has to do: nothing may look as if the payment had failed.
  const [pendingTxs] = await Promise.all([
    backgroundApiProxy.serviceHistory.getAllNetworksPendingTxs(account),
    assetDetailsPages[EModalAssetDetailRoutes.HistoryDetails].component.preload(),
  ]).catch(() => [[]])
  const historyTx = pendingTxs.find(({ decodedTx }) => decodedTx.txid === result?.signedTx.txid)
  if (!historyTx) return
  navigation.pushModal(EModalRoutes.MainModal, {
    screen: EModalAssetDetailRoutes.HistoryDetails,
    params: { ...account, historyTx },
  })
}
