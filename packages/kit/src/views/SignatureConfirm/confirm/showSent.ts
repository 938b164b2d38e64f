import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { AppNavigation } from '@kit/hooks/useAppNavigation'
import { tellSent } from '@kit/utils/tellSent'
import { assetDetailsPages } from '@kit/views/AssetDetails/pages'
import { EModalAssetDetailRoutes, EModalRoutes } from '@shared/routes'
import type { SendTxResult } from '@shared/types/sendTxResult'

/** Says that a transaction is on its way, and opens its entry in the history, where it can be followed. */
export async function showSent({
  navigation,
  results,
  ...account
}: {
  /** Missing: the entry stays closed. */
  navigation?: Pick<AppNavigation, 'pushModal'>
  results: SendTxResult[]
  accountId: string
  networkId: string
}): Promise<void> {
  tellSent(results)
  if (!navigation) return
  // Without an answer or the page's code, the message has to do: nothing may look as if the payment had failed.
  const [pendingTxs] = await Promise.all([
    backgroundApiProxy.serviceHistory.getAllNetworksPendingTxs(account),
    assetDetailsPages[EModalAssetDetailRoutes.HistoryDetails].component.preload(),
  ]).catch(() => [[]])
  const historyTx = pendingTxs.find(({ decodedTx }) => decodedTx.txid === results[0]?.signedTx.txid)
  if (!historyTx) return
  navigation.pushModal(EModalRoutes.MainModal, {
    screen: EModalAssetDetailRoutes.HistoryDetails,
    params: { ...account, historyTx },
  })
}
