import { Toast } from '@components/index'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import type { AppEventPayloads } from '@shared/eventBus/AppEventPayloads'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { getErrorAction } from './getErrorAction'

type ToastEvent = AppEventPayloads[EAppEventBusNames.ShowToast]

const { success, error, message, loading } = Toast
const methods = { success, error, message, loading }

/** A refusal meets many requests at once, and one notice of it is enough. */
const REFUSED = 403

function showToast({ method, title, message: text, toastId, duration, ...details }: ToastEvent) {
  if (!title || !Object.hasOwn(methods, method)) return
  const { errorCode, requestId } = details
  methods[method]({
    title,
    message: text,
    toastId: toastId ?? (errorCode === REFUSED ? `${REFUSED}` : (requestId ?? title)),
    actions: getErrorAction(details),
    duration,
    // The background tells what became of swaps and payments, also while nobody looks.
    mustBeSeen: true,
  })
}

/** Shows the notices of the background. */
export function ErrorToastContainer() {
  useAppEvent(EAppEventBusNames.ShowToast, showToast)
  return null
}
