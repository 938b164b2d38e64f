/*
 * Renders nothing and ties the app's comings and goings to the services: a return asks whether to
 * lock, and an absence takes back what sites were granted.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePasswordPersistAtom } from '@background/states/atoms'
import { useHandleAppStateActive } from '@kit/hooks/useHandleAppStateActive'
import { useWhenLeft } from '@kit/hooks/useWhenLeft'
import { AppStateSignal } from './AppStateSignal'
import { useLockWhenLeftOpen } from './useLockWhenLeftOpen'

function checkLockStatus() {
  // Read at each call, since pages pause and resume the signal without a rerender here.
  const leastMinutes = AppStateSignal.instance.leastMinutes()
  void backgroundApiProxy.servicePassword.checkLockStatus({ leastMinutes })
}

/** Locks the app when the user comes back to it too late, or leaves it open. */
export function AppStateUpdater() {
  const [{ isPasswordSet }] = usePasswordPersistAtom()
  useHandleAppStateActive(isPasswordSet ? checkLockStatus : undefined)
  useLockWhenLeftOpen()
  useWhenLeft(() => void backgroundApiProxy.serviceNostr.forgetSites())
  return null
}
