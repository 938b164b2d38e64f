import { useEffect } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppIsLockedAtom } from '@background/states/atoms'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

const { serviceCloudBackup } = backgroundApiProxy

/** Without them, a new wallet would wait for the next change of the address book. */
export function useAutomaticBackups(): void {
  const [isLocked] = useAppIsLockedAtom()
  useAppEvent(EAppEventBusNames.WalletUpdate, () => void serviceCloudBackup.requestAutoBackup())
  useAppEvent(EAppEventBusNames.AccountUpdate, () => void serviceCloudBackup.requestAutoBackup())
  useEffect(() => {
    // A finger may have opened the app before this was there to hear of it.
    if (!isLocked) void serviceCloudBackup.resumeAutoBackup()
  }, [isLocked])
}
