/*
 * Starts the notification registration for the accounts and tells the rest of the app through the
 * event bus that accounts have changed.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

/** Once for all that was imported. */
export function announceImport({ backgroundApi }: { backgroundApi: BackgroundApi }): void {
  const { serviceNotification } = backgroundApi
  // Not awaited, so the event below goes out while the registration still runs.
  void runAndLogFailure('Notifications could not be set up for imported accounts', () =>
    serviceNotification.registerClientWithOverrideAllAccounts(),
  )
  appEventBus.emit(EAppEventBusNames.AccountUpdate)
}
