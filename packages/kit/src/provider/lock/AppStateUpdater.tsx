import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePasswordPersistAtom } from '@background/states/atoms'
import { useHandleAppStateActive } from '@kit/hooks/useHandleAppStateActive'
import { AppStateSignal } from './AppStateSignal'

function checkLockStatus() {
  if (!AppStateSignal.instance.isOff()) void backgroundApiProxy.servicePassword.checkLockStatus()
}

/** Locks the app when the user comes back to it too late. */
export function AppStateUpdater() {
  const [{ isPasswordSet }] = usePasswordPersistAtom()
  useHandleAppStateActive(isPasswordSet ? checkLockStatus : undefined)
  return null
}
