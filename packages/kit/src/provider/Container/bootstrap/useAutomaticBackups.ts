import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

/** Without them, a new wallet would wait for the next change of the address book. */
export function useAutomaticBackups(): void {
  const { serviceCloudBackup } = backgroundApiProxy
  useAppEvent(EAppEventBusNames.WalletUpdate, () => void serviceCloudBackup.requestAutoBackup())
  useAppEvent(EAppEventBusNames.AccountUpdate, () => void serviceCloudBackup.requestAutoBackup())
  useAppEvent(EAppEventBusNames.UnlockApp, () => void serviceCloudBackup.resumeAutoBackup())
}
