import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { getErrorText } from './getErrorText'
import { readErrorDetails } from './readErrorDetails'
import { readErrorFields } from './readErrorFields'

/** Whether or not it would be shown by itself: leave out what the user cancelled. */
function toastIfError(error: unknown): void {
  if (error === undefined || error === null) return
  appEventBus.emit(EAppEventBusNames.ShowToast, {
    method: 'error',
    title: getErrorText(error),
    ...readErrorDetails(error),
  })
}

export const errorToastHelpers = {
  toastIfError,

  /** Shows the task's failure if it asks for that (`autoToast`), and passes it on in any case. */
  async withErrorAutoToast<Result>(task: () => Result | Promise<Result>): Promise<Result> {
    try {
      return await task()
    } catch (error) {
      if (readErrorFields(error).autoToast) toastIfError(error)
      throw error
    }
  },
}
