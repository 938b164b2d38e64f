import { platform } from '@platform/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { Semaphore } from '@shared/helpers/Semaphore'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { appResetState } from '@shared/storage/appResetState'
import { backgroundMethod } from '../../api/backgroundMethod'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import { ServiceBase } from '../../api/ServiceBase'
import { backupDatabase } from './backupDatabase'
import { findLostWallets } from './findLostWallets'
import type { LostWallets } from './findLostWallets'
import { removeFromBackup } from './removeFromBackup'
import { restoreLostWallets } from './restoreLostWallets'

/** Keeps a second copy of wallets and keys, for the day on which the browser has lost their database. */
export class ServiceDBBackup extends ServiceBase {
  /** Copies and removals wait for each other: a copy begun before would bring a removed wallet back. */
  private readonly queue = new Semaphore()

  @backgroundMethod()
  async backupDatabaseDaily(): Promise<void> {
    await this.queue.runExclusive(async () => {
      const { lastDBBackupTime } = (await this.backgroundApi.simpleDb.appStatus.getRawData()) ?? {}
      const age = Date.now() - (lastDBBackupTime ?? 0)
      // One from the future, after the clock was set back, would keep copies away for as long.
      if (age >= 0 && age < getTimeDurationMs({ day: 1 })) return
      await this.backup()
    })
  }

  /** The next look at the home page makes a copy, also after a new start: for whoever adds, changes or removes secrets. */
  async expireBackup(): Promise<void> {
    await runAndLogFailure('The next copy may come a day late', () =>
      this.backgroundApi.simpleDb.appStatus.clearLastDBBackupTimestamp(),
    )
  }

  /** Under a new password: the copy before it opens with the old one only. */
  async renewBackup(): Promise<void> {
    await this.queue.runExclusive(() => this.backup())
  }

  @backgroundMethod()
  async removeBackupHDWallet({ walletId }: { walletId: string }): Promise<void> {
    const isOfWallet = (id: string) => id === walletId || id.startsWith(`${walletId}-`)
    await this.remove(isOfWallet)
  }

  @backgroundMethod()
  async removeBackupImportedAccount({ accountId }: { accountId: string }): Promise<void> {
    const ids = [accountId, accountHelpers.buildTonMnemonicCredentialId({ accountId })]
    await this.remove((id) => ids.includes(id))
  }

  /** What the copy could bring back. Nothing while the wallets are there. */
  @backgroundMethod()
  findLostWallets(): Promise<LostWallets | undefined> {
    return this.queue.runExclusive(() => findLostWallets(this.backgroundApi))
  }

  /** Brings them back and starts the app anew, locked. */
  @backgroundMethod()
  async restoreLostWallets(): Promise<void> {
    await this.queue.runExclusive(() => restoreLostWallets(this.backgroundApi))
    await runAndLogFailure('Backups with wallets that were lost may be pruned', () =>
      this.backgroundApi.serviceCloudBackup.keepEarlierBackups(),
    )
    // That key was lost with the wallets.
    await runAndLogFailure('The host may not know this browser any more', platform.requests.stayLetIn)
    this.backgroundApi.serviceApp.restartApp()
  }

  async eraseBackup(): Promise<void> {
    await this.queue.runExclusive(() => this.backgroundApi.localDb.removeBackup())
  }

  private async backup(): Promise<void> {
    appResetState.checkNotInResetting()
    await backupDatabase(this.backgroundApi)
  }

  private async remove(isRemoved: (id: string) => boolean): Promise<void> {
    const { localDb } = this.backgroundApi
    await this.queue.runExclusive(async () => {
      try {
        await removeFromBackup({ localDb, isRemoved })
      } catch (error) {
        // Even a full disk lets go of the whole copy.
        await localDb.removeBackup()
        throw error
      }
    })
  }
}
