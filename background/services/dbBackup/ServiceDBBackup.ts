import { platform } from '@platform/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { Semaphore } from '@shared/helpers/Semaphore'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { appResetState } from '@shared/storage/appResetState'
import type { DBWallet } from '@shared/types/dbWallet'
import type { TransferData } from '@shared/types/transferData'
import { backgroundMethod } from '../../api/backgroundMethod'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import { ServiceBase } from '../../api/ServiceBase'
import { isSameWallet } from './accountBucket'
import { backupDatabase } from './backupDatabase'
import { findLostWallets } from './findLostWallets'
import type { LostWallets } from './findLostWallets'
import { findWalletsToAdd } from './findWalletsToAdd'
import { isCopyKnown } from './isCopyKnown'
import { removeFromBackup } from './removeFromBackup'
import { restoreLostWallets } from './restoreLostWallets'

/** Keeps a second copy of wallets and keys, for the day on which the browser has lost their database. */
export class ServiceDBBackup extends ServiceBase {
  /** Copies and removals wait for each other: a copy begun before would bring a removed wallet back. */
  private readonly queue = new Semaphore()
  /** The copy may have what is nowhere else any more. */
  private mayHaveLastCopy = true

  @backgroundMethod()
  async backupDatabaseDaily(): Promise<void> {
    await this.queue.runExclusive(async () => {
      const { lastDBBackupTime } = (await this.backgroundApi.simpleDb.appStatus.getRawData()) ?? {}
      const age = Date.now() - (lastDBBackupTime ?? 0)
      // After the clock was set back, a copy from the future would keep others away for as long.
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

  /**
   * Takes a removed wallet out of the copy. There, another wallet may lie under its id, and this one under another. The
   * wallet into which it was merged stays.
   */
  @backgroundMethod()
  async removeBackupHDWallet({ walletId, hash }: { walletId: string; hash?: string }): Promise<void> {
    const db = await this.backgroundApi.localDb.ready
    await this.remove((backup) => {
      const isHere = (wallet: DBWallet) => {
        const here = wallet.id === walletId ? undefined : db.get({ store: 'Wallet', id: wallet.id })
        return here !== undefined && isSameWallet(here, wallet)
      }
      const stored = backup.getAll({ store: 'Wallet' })
      const ids = stored
        .filter((wallet) => isSameWallet(wallet, { id: walletId, hash }) && !isHere(wallet))
        .map(({ id }) => id)
      if (!stored.some(({ id }) => id === walletId)) ids.push(walletId)
      return (id) => ids.some((removedId) => id === removedId || id.startsWith(`${removedId}-`))
    })
  }

  @backgroundMethod()
  async removeBackupImportedAccount({ accountId }: { accountId: string }): Promise<void> {
    const ids = [accountId, accountHelpers.buildTonMnemonicCredentialId({ accountId })]
    await this.remove(() => (id) => ids.includes(id))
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

  /** Lost wallets that can only come back beside today's. */
  @backgroundMethod()
  async findWalletsToAdd(): Promise<{ madeAt: number; data: TransferData } | undefined> {
    const { backgroundApi } = this
    if (await isCopyKnown(backgroundApi)) {
      this.mayHaveLastCopy = false
      return undefined
    }
    const found = await this.queue.runExclusive(() => findWalletsToAdd(backgroundApi))
    if (found) await backgroundApi.serviceCloudBackup.keepEarlierBackups()
    return found
  }

  /** The user does without what the copy alone still has. */
  @backgroundMethod()
  async giveUpLostWallets(): Promise<void> {
    await this.backgroundApi.servicePassword.confirmWalletChange(EReasonForNeedPassword.RemoveWallet)
    await this.queue.runExclusive(() => this.backup({ mayDropLost: true }))
  }

  async eraseBackup(): Promise<void> {
    await this.queue.runExclusive(() => this.backgroundApi.localDb.removeBackup())
  }

  private async backup(options?: { mayDropLost: boolean }): Promise<void> {
    appResetState.checkNotInResetting()
    this.mayHaveLastCopy = !(await backupDatabase({ ...options, backgroundApi: this.backgroundApi }))
  }

  private async remove(findRemoved: Parameters<typeof removeFromBackup>[0]['findRemoved']): Promise<void> {
    const { localDb } = this.backgroundApi
    await this.queue.runExclusive(() =>
      removeFromBackup({ localDb, findRemoved, mayHaveLastCopy: this.mayHaveLastCopy }),
    )
  }
}
