/*
 * Plans the update of each account on its own, then stores all plans together and tells listeners
 * if a transaction settled or was replaced. The lists handed back are joined across accounts, in
 * the order of the news.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { planHistoryUpdate } from './planHistoryUpdate'
import type { HistoryNews } from './planHistoryUpdate'

/** Keeps what has become known of several accounts, in one write. */
export async function batchUpdateLocalHistoryTxs({
  backgroundApi: { serviceNetwork, simpleDb },
  news,
}: {
  backgroundApi: BackgroundApi
  news: HistoryNews[]
}): Promise<{
  allConfirmedTxsToSave: AccountHistoryTx[]
  allNonceHasBeenUsedTxs: AccountHistoryTx[]
  /** Those still pending. */
  allFinalPendingTxs: AccountHistoryTx[]
}> {
  const plans = await Promise.all(
    news.map(async (newsOfAccount) => {
      // Where the network needs no nonce, planHistoryUpdate counts none as used, so nothing is
      // ever taken for replaced.
      const { nonceRequired } = await serviceNetwork.getVaultSettings(newsOfAccount)
      return planHistoryUpdate({ ...newsOfAccount, isNonceRequired: nonceRequired })
    }),
  )
  await simpleDb.localHistory.batchUpdateLocalHistoryTxs(plans.map(({ update }) => update))
  const result = {
    allConfirmedTxsToSave: plans.flatMap(({ settledTxs }) => settledTxs),
    allNonceHasBeenUsedTxs: plans.flatMap(({ replacedTxs }) => replacedTxs),
    allFinalPendingTxs: plans.flatMap(({ waitingTxs }) => waitingTxs),
  }
  // Emitted after the write, so that a listener reading the history finds the new state. If
  // everything still waits there is no event, even when pendingTxsToModify was written.
  if (result.allConfirmedTxsToSave.length + result.allNonceHasBeenUsedTxs.length > 0) {
    appEventBus.emit(EAppEventBusNames.HistoryTxStatusChanged, undefined)
  }
  return result
}
