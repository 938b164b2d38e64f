/*
 * Asks the platform whether push works here, and registers for a token only if it does.
 */
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { platform } from '@platform/index'

/** Under which this phone receives messages. Missing until it is known. */
export function usePushToken(): { token?: string; isSupported: boolean } {
  const { result } = usePromiseResult(
    async () => {
      const isSupported = await platform.push.isSupported()
      return { isSupported, token: isSupported ? await platform.push.register() : undefined }
    },
    [],
    { undefinedResultIfError: true },
  )
  // Support is assumed until the answer arrives, so rows don't claim a missing service too early.
  // A failed lookup also ends here, with no token.
  return result ?? { isSupported: true }
}

export const notSupported = ' (this device has no push service)'
