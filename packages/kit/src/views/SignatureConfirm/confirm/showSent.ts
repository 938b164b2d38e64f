import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Toast } from '@components/index'
import type { AppNavigation } from '@kit/hooks/useAppNavigation'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalAssetDetailRoutes, EModalRoutes } from '@shared/routes'
import type { SendTxResult } from '@shared/types/sendTxResult'

/** Says that a payment is on its way, and opens its entry in the history, where it can be followed. */
export async function showSent({
  navigation,
  results: [result],
  ...account
}: {
  navigation: Pick<AppNavigation, 'pushModal'>
  results: SendTxResult[]
  accountId: string
  networkId: string
}): Promise<void> {
  Toast.success({ title: appLocale.intl.formatMessage({ id: ETranslations.feedback_transaction_submitted }) })
  const { serviceAccount, serviceHistory } = backgroundApiProxy
  const accountAddress = await serviceAccount.getAccountAddressForApi(account)
  const pendingTxs = await serviceHistory.getAccountLocalHistoryPendingTxs({
    networkId: account.networkId,
    accountAddress,
  })
  const historyTx = pendingTxs.find(({ decodedTx }) => decodedTx.txid === result?.signedTx.txid)
  if (!historyTx) return
  navigation.pushModal(EModalRoutes.MainModal, {
    screen: EModalAssetDetailRoutes.HistoryDetails,
    params: { ...account, historyTx },
  })
}
