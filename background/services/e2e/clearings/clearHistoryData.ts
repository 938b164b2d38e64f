import type { BackgroundApi } from '@background/api/BackgroundApi'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

/** A payment in two halves stays until the second one is out: without it, the coins of the first would be locked. */
export async function clearHistoryData({ localDb, serviceSwap, simpleDb }: BackgroundApi): Promise<void> {
  await simpleDb.localHistory.clearLocalHistory()
  await serviceSwap.cleanSwapHistoryItems()
  await localDb.removeAllSignedTransaction()
  await simpleDb.recentRecipients.clearRawData()
  await simpleDb.addressInfo.clearRawData()
  appEventBus.emit(EAppEventBusNames.ClearLocalHistoryPendingTxs, undefined)
}
