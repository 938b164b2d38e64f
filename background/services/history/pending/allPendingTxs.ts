import type { BackgroundApi } from '@background/api/BackgroundApi'
import { buildHistoryNews } from './buildHistoryNews'
import { checkPendingTxs } from './checkPendingTxs'

export async function checkIsAnyPending({ simpleDb }: BackgroundApi): Promise<boolean> {
  return (await simpleDb.localHistory.getAllPendingTxs()).length > 0
}

export async function checkAllPendingTxs(backgroundApi: BackgroundApi): Promise<void> {
  await backgroundApi.serviceSend.settleUnansweredSends()
  const pendingTxs = await backgroundApi.simpleDb.localHistory.getAllPendingTxs()
  const checkedTxs = await checkPendingTxs({ backgroundApi, pendingTxs })
  await backgroundApi.serviceHistory.batchUpdateLocalHistoryTxs(await buildHistoryNews({ checkedTxs }))
}
