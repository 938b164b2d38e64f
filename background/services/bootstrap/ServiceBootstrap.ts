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
    serviceJournal.follow()
    void runAndLogFailure('Open swaps are not followed', () => serviceSwap.resume())
    void serviceStaking.updateEarnOrders()
    void runAndLogFailure('Removed accounts may have left something', () => serviceAccount.finishRemovals())
    // The first recipient that is typed is compared with them.
    void runAndLogFailure('Who was paid could not be read', () => simpleDb.localHistory.getParties())
    void runAndLogFailure('The history settings could not be migrated', () =>
      serviceHistory.migrateFilterScamHistorySetting(),
    )
    void runAndLogFailure('Wallets could not be migrated', async () => {
      await serviceAccount.migrateHdWalletsBackedUpStatus()
      await serviceAccount.migrateHardwareLtcXPub()
    })
  }
}
