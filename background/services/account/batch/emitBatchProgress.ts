import { errorHelpers } from '@shared/errors/errorHelpers'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { BatchFlow } from './BatchFlow'

/** Only where screens show it. */
export function emitBatchProgress({
  flow: { showUIProgress, progressInfo },
  error,
  ...account
}: {
  flow: BatchFlow
  networkId?: string
  deriveType?: string
  error?: unknown
}): void {
  if (!showUIProgress) return
  appEventBus.emit(EAppEventBusNames.BatchCreateAccount, {
    ...progressInfo,
    ...account,
    ...(error !== undefined && { error: errorHelpers.toPlainErrorObject(error) }),
  })
}
