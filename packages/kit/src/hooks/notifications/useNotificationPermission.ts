import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useHandleAppStateActive } from '@kit/hooks/useHandleAppStateActive'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { tryWithToast } from '@kit/utils/tryWithToast'

const { serviceNotification } = backgroundApiProxy

/** Whether the system shows this app's notifications. */
export function useNotificationPermission() {
  const { result, run } = usePromiseResult(() => serviceNotification.getPermission(), [], {
    revalidateOnFocus: true,
  })
  // The user may have been to the system's settings.
  const renew = () => void run()
  useHandleAppStateActive(renew, { onActiveFromBlur: renew })
  return {
    permission: result,
    /** For the press of a button. */
    ask: async () => {
      await tryWithToast(() => serviceNotification.enableNotificationPermissions())
      await run()
    },
  }
}
