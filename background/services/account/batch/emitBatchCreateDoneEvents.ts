import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { wait } from '@shared/helpers/timingHelpers'
import type { BatchFlow } from './BatchFlow'
import { emitBatchProgress } from './emitBatchProgress'

/** Leaves the dialog the time to show that all is done. */
const PAUSE_AFTER_DONE_MS = 600

export async function emitBatchCreateDoneEvents({
  flow,
  saveToDb,
}: {
  flow: BatchFlow
  saveToDb: boolean
}): Promise<void> {
  if (saveToDb) appEventBus.emit(EAppEventBusNames.AccountUpdate)
  if (!flow.showUIProgress) return
  flow.progressInfo.progressCurrent = flow.progressInfo.progressTotal
  emitBatchProgress({ flow })
  await wait(PAUSE_AFTER_DONE_MS)
}
