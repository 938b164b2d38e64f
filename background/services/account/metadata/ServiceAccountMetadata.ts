/*
 * Puts the functions for wallet hashes, fingerprints, duplicates and backup states on the account
 * service as background methods. Each method adds the service's backgroundApi to the caller's
 * arguments and hands over to the function of the same name, which does the work. Through
 * backgroundApi these functions can call back into the service, as getLocalSameHDWallets does to
 * complete the hashes before it groups by them. Two of the methods also go through a semaphore
 * held by the instance, so the state they share lives as long as the service does.
 */
import { Semaphore } from '@shared/helpers/Semaphore'
import { backgroundMethod } from '../../../api/backgroundMethod'
import type { DelegatedArgs } from '@background/api/DelegatedArgs'
import { ServiceAccountWallets } from '../wallets/ServiceAccountWallets'
import { clearAllWalletHashAndXfp } from './clearAllWalletHashAndXfp'
import { getLocalSameHDWallets } from './duplicates/getLocalSameHDWallets'
import { mergeDuplicateHDWallets } from './duplicates/mergeDuplicateHDWallets'
import { generateAllHdAndQrWalletsHashAndXfp } from './generateAllHdAndQrWalletsHashAndXfp'
import { generateAllQrWalletsMissingXfp } from './generateAllQrWalletsMissingXfp'
import { generateHDWalletMissingHashAndXfp } from './generateHDWalletMissingHashAndXfp'
import { generateWalletsMissingMetaSilently } from './generateWalletsMissingMetaSilently'
import { generateWalletsMissingMetaWithUserInteraction } from './generateWalletsMissingMetaWithUserInteraction'
import { migrateHardwareLtcXPub } from './migrateHardwareLtcXPub'
import { runLocalSyncForIndexedAccount } from './runLocalSyncForIndexedAccount'
import { updateWalletsDeprecatedState } from './updateWalletsDeprecatedState'
import {
  migrateHdWalletsBackedUpStatus,
  updateHdWalletsBackedUpStatusForCloudBackup,
  updateWalletBackupStatus,
} from './walletBackupStatus'

/** What tells wallets of one seed apart from others, and what is known of their backups. */
export class ServiceAccountMetadata extends ServiceAccountWallets {
  /**
   * Overlapping calls wait for each other here. This covers calls from other functions too, as
   * long as they come through the service and not straight to the imported function.
   */
  private readonly generateAllHdAndQrWalletsHashAndXfpMutex = new Semaphore()
  /**
   * Separate from the one above, so that the migration of backup states and the making of hashes
   * don't hold each other up.
   */
  private readonly backupStatusMigration = new Semaphore()

  @backgroundMethod()
  generateAllHdAndQrWalletsHashAndXfp(args: DelegatedArgs<typeof generateAllHdAndQrWalletsHashAndXfp>) {
    const { backgroundApi } = this
    // Inside the method the bare name means the imported function, not this method. Calling
    // this.generateAllHdAndQrWalletsHashAndXfp here would enter the same semaphore again from
    // within.
    return this.generateAllHdAndQrWalletsHashAndXfpMutex.runExclusive(() =>
      generateAllHdAndQrWalletsHashAndXfp({ ...args, backgroundApi }),
    )
  }

  @backgroundMethod()
  generateHDWalletMissingHashAndXfp(args: DelegatedArgs<typeof generateHDWalletMissingHashAndXfp>) {
    // Here as in the other methods, backgroundApi comes after the spread, so a value of that name
    // among the arguments can't replace the service's own.
    return generateHDWalletMissingHashAndXfp({ ...args, backgroundApi: this.backgroundApi })
  }

  /**
   * The default lets callers leave out the arguments altogether.
   */
  @backgroundMethod()
  generateAllQrWalletsMissingXfp(args: DelegatedArgs<typeof generateAllQrWalletsMissingXfp> = {}) {
    return generateAllQrWalletsMissingXfp({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  generateWalletsMissingMetaSilently(args: DelegatedArgs<typeof generateWalletsMissingMetaSilently>) {
    return generateWalletsMissingMetaSilently({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  generateWalletsMissingMetaWithUserInteraction(
    args: DelegatedArgs<typeof generateWalletsMissingMetaWithUserInteraction>,
  ) {
    return generateWalletsMissingMetaWithUserInteraction({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  clearAllWalletHashAndXfp() {
    // Resets the two flags that mark the hashes and fingerprints as complete along with the
    // values, so the next completion doesn't take the work for done.
    return clearAllWalletHashAndXfp({ backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  runLocalSyncForIndexedAccount() {
    return runLocalSyncForIndexedAccount({ backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  getLocalSameHDWallets(args: DelegatedArgs<typeof getLocalSameHDWallets>) {
    return getLocalSameHDWallets({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  mergeDuplicateHDWallets(args: DelegatedArgs<typeof mergeDuplicateHDWallets>) {
    return mergeDuplicateHDWallets({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  updateWalletsDeprecatedState(args: DelegatedArgs<typeof updateWalletsDeprecatedState>) {
    return updateWalletsDeprecatedState({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  updateWalletBackupStatus(args: DelegatedArgs<typeof updateWalletBackupStatus>) {
    return updateWalletBackupStatus({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  updateHdWalletsBackedUpStatusForCloudBackup(
    args: DelegatedArgs<typeof updateHdWalletsBackedUpStatusForCloudBackup>,
  ) {
    return updateHdWalletsBackedUpStatusForCloudBackup({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  migrateHdWalletsBackedUpStatus() {
    const { backgroundApi } = this
    // A second call made during a migration starts after it, and so reads the states that the
    // first one left.
    return this.backupStatusMigration.runExclusive(() => migrateHdWalletsBackedUpStatus({ backgroundApi }))
  }

  @backgroundMethod()
  migrateHardwareLtcXPub() {
    return migrateHardwareLtcXPub({ backgroundApi: this.backgroundApi })
  }
}
