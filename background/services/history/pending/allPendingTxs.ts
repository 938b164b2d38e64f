/*
 * One round over the pending transactions of every account: each is looked up, the answers are
 * grouped by account and written together, and only what the write leaves waiting goes on to the
 * nonce check.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { buildHistoryNews } from './buildHistoryNews'
import { checkPendingTxs } from './checkPendingTxs'
import { dropOvertakenTxs } from './dropOvertakenTxs'
import type { Suspects } from './findLastingSuspects'

export async function checkIsAnyPending({ simpleDb }: BackgroundApi): Promise<boolean> {
  return (await simpleDb.localHistory.getAllPendingTxs()).length > 0
}

export async function checkAllPendingTxs({
  backgroundApi,
  suspects,
}: {
  backgroundApi: BackgroundApi
  /** Those that look overtaken. */
  suspects: Suspects
}): Promise<void> {
  // Awaited before the list is read, so that whatever it changes there already counts in this
  // round.
  await backgroundApi.serviceSend.settleUnansweredSends()
  const pendingTxs = await backgroundApi.simpleDb.localHistory.getAllPendingTxs()
  const checkedTxs = await checkPendingTxs({ backgroundApi, pendingTxs })
  const news = await buildHistoryNews({ checkedTxs })
  const { allFinalPendingTxs } = await backgroundApi.serviceHistory.batchUpdateLocalHistoryTxs(news)
  await dropOvertakenTxs({ backgroundApi, waitingTxs: allFinalPendingTxs, suspects })
}
