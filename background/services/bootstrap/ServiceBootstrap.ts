/*
 * Starts the background work of the other services in one pass, without waiting for results. Tasks
 * wrapped in `runAndLogFailure` carry a message for the log, and a rejection in one doesn't keep
 * the others from running. The tasks overlap, so none may count on the work of an earlier line
 * having finished.
 */
import { getTimeDurationMs, wait } from '@shared/helpers/timingHelpers'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import { ServiceBase } from '../../api/ServiceBase'

export class ServiceBootstrap extends ServiceBase {
  /** Starts the services' background work; nobody waits for it. */
  init(): void {
    const {
      serviceAccount,
      serviceAppUpdate,
      serviceHistory,
      serviceJournal,
      servicePassword,
      serviceSetting,
      serviceStaking,
      serviceSwap,
      simpleDb,
    } = this.backgroundApi
    void servicePassword.init()
    void serviceSetting.init()
    void serviceAppUpdate.init()
    serviceJournal.init()
    void runAndLogFailure('Open swaps are not followed', () => serviceSwap.resume())
    void serviceStaking.updateEarnOrders()
    void runAndLogFailure('Removed accounts may have left something', () => serviceAccount.finishRemovals())
    // The first typed recipient is compared with them. Large wallets have thousands, so the first screen comes first.
    void runAndLogFailure('Who was paid could not be read', async () => {
      await wait(getTimeDurationMs({ seconds: 2 }))
      await simpleDb.localHistory.getParties()
    })
    void runAndLogFailure('The history settings could not be migrated', () =>
      serviceHistory.migrateFilterScamHistorySetting(),
    )
    void runAndLogFailure('Wallets could not be migrated', async () => {
      // In sequence within one task: if the first migration rejects, the second isn't started in
      // this run.
      await serviceAccount.migrateHdWalletsBackedUpStatus()
      await serviceAccount.migrateHardwareLtcXPub()
    })
  }
}
