/*
 * Reads the waiting transactions of all accounts from the raw store, either to tell whether there
 * are any or to check them and pass on the news.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { buildHistoryNews } from './buildHistoryNews'
import { checkPendingTxs } from './checkPendingTxs'

/** Of every account, also of those that nobody looks at. */
async function readAllPendingTxs({ simpleDb }: BackgroundApi): Promise<AccountHistoryTx[]> {
  // A store that was never written counts as empty.
  return Object.values((await simpleDb.localHistory.getRawData())?.pendingTxs ?? {}).flat()
}

export async function checkIsAnyPending(backgroundApi: BackgroundApi): Promise<boolean> {
  return (await readAllPendingTxs(backgroundApi)).length > 0
}

export async function checkAllPendingTxs(backgroundApi: BackgroundApi): Promise<void> {
  // Goes first, so that the read below sees what it has changed in the store.
  await backgroundApi.serviceSend.settleUnansweredSends()
  const pendingTxs = await readAllPendingTxs(backgroundApi)
  const checkedTxs = await checkPendingTxs({ backgroundApi, pendingTxs })
  await backgroundApi.serviceHistory.batchUpdateLocalHistoryTxs(await buildHistoryNews({ checkedTxs }))
}
