import type { BackgroundApi } from '@background/api/BackgroundApi'
import { buildHistoryNews } from './buildHistoryNews'
import { checkPendingTxs } from './checkPendingTxs'
import { dropOvertakenTxs } from './dropOvertakenTxs'

export async function checkIsAnyPending({ simpleDb }: BackgroundApi): Promise<boolean> {
  return (await simpleDb.localHistory.getAllPendingTxs()).length > 0
}

export async function checkAllPendingTxs({
  backgroundApi,
  suspectIds,
}: {
  backgroundApi: BackgroundApi
  /** Kept from one round to the next. */
  suspectIds: Set<string>
}): Promise<void> {
  await backgroundApi.serviceSend.settleUnansweredSends()
  const pendingTxs = await backgroundApi.simpleDb.localHistory.getAllPendingTxs()
  const checkedTxs = await checkPendingTxs({ backgroundApi, pendingTxs })
  const news = await buildHistoryNews({ checkedTxs })
  const { allFinalPendingTxs } = await backgroundApi.serviceHistory.batchUpdateLocalHistoryTxs(news)
  await dropOvertakenTxs({ backgroundApi, waitingTxs: allFinalPendingTxs, suspectIds })
}
