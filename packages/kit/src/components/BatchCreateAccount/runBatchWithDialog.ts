import { errorHelpers } from '@shared/errors/errorHelpers'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { wait } from '@shared/helpers/timingHelpers'
import {
  showBatchCreateAccountProcessingDialog,
  type ProcessingDialogOptions,
} from './showBatchCreateAccountProcessingDialog'

/** The dialog has opened by then, and hears of the first account. */
const openingMs = 600

/** Makes accounts while a dialog shows how far they are. The answer is missing when the user has stopped it. */
export async function runBatchWithDialog<Result>({
  run,
  ...dialog
}: Omit<ProcessingDialogOptions, 'onCancel'> & {
  run: () => Promise<Result>
}): Promise<Result | undefined> {
  let isCancelled = false
  showBatchCreateAccountProcessingDialog({
    ...dialog,
    onCancel: () => {
      isCancelled = true
    },
  })
  await wait(openingMs)
  // The background had nothing to stop yet.
  if (isCancelled) return undefined
  try {
    const result = await run()
    return isCancelled ? undefined : result
  } catch (error) {
    // The dialog learns also what has failed outside of the flow.
    const none = { totalCount: 0, createdCount: 0, progressTotal: 0, progressCurrent: 0 }
    appEventBus.emit(EAppEventBusNames.BatchCreateAccount, {
      ...none,
      error: errorHelpers.toPlainErrorObject(error),
    })
    if (isCancelled) return undefined
    throw error
  }
}
