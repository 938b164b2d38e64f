import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { AppNavigation } from '@kit/hooks/useAppNavigation'
import { tellSent } from '@kit/utils/tellSent'
import { assetDetailsPages } from '@kit/views/AssetDetails/pages'
import { wait } from '@shared/helpers/timingHelpers'
import { EModalAssetDetailRoutes, EModalRoutes } from '@shared/routes'
import type { SendTxResult } from '@shared/types/sendTxResult'

type Sent = { results: SendTxResult[]; accountId: string; networkId: string }

const patienceMs = 1500

/** Its entry in the history, once it can be opened at once. */
async function findEntry({ results, ...account }: Sent) {
  const [pendingTxs] = await Promise.all([
    backgroundApiProxy.serviceHistory.getAllNetworksPendingTxs(account),
    assetDetailsPages[EModalAssetDetailRoutes.HistoryDetails].component.preload(),
  ])
  return pendingTxs.find(({ decodedTx }) => decodedTx.txid === results[0]?.signedTx.txid)
}

/** Opens the entry of a transaction that is on its way, where it can be followed, or else says so. */
export async function showSent({
  navigation,
  ...sent
}: Sent & {
  /** Missing: the entry stays closed. */
  navigation?: Pick<AppNavigation, 'pushModal'>
}): Promise<void> {
  // Without it a message has to do, and soon: nothing may look as if the payment had failed.
  const historyTx =
    navigation && (await Promise.race([findEntry(sent), wait(patienceMs)]).catch(() => undefined))
  if (!historyTx) {
    tellSent(sent.results)
    return
  }
  const { accountId, networkId } = sent
  navigation.pushModal(EModalRoutes.MainModal, {
    screen: EModalAssetDetailRoutes.HistoryDetails,
    params: { accountId, networkId, historyTx },
  })
}
