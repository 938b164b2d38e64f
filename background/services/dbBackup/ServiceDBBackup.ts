import { platform } from '@platform/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { Semaphore } from '@shared/helpers/Semaphore'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { appResetState } from '@shared/storage/appResetState'
import type { DBWallet } from '@shared/types/dbWallet'
import type { TransferData } from '@shared/types/transferData'
import type { BackupPlace } from '@background/dbs/local/backup/backupDatabase'
import { backgroundMethod } from '../../api/backgroundMethod'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import { ServiceBase } from '../../api/ServiceBase'
import { isSameWallet } from './accountBucket'
import { backupDatabase } from './backupDatabase'
import { findLaterCopy } from './findLaterCopy'
import { findLostWallets } from './findLostWallets'
import type { LostWallets } from './findLostWallets'
import { findWalletsToAdd } from './findWalletsToAdd'
import { isCopyKnown } from './isCopyKnown'
import { opensLaterCopy } from './opensLaterCopy'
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

  /** Whether the database fell back to before its password was changed to this one. */
  opensLaterCopy(password: string): Promise<boolean> {
    const { localDb } = this.backgroundApi
    return this.queue.runExclusive(() => opensLaterCopy({ localDb, password }))
  }

  /** What the copy could bring back under the password that the database has lost. */
  @backgroundMethod()
  findLaterCopy(): Promise<LostWallets | undefined> {
    return this.queue.runExclusive(() => findLaterCopy(this.backgroundApi))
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
    const isKnown = await isCopyKnown(backgroundApi)
    if (isKnown) this.mayHaveLastCopy = false
    const found = await this.queue.runExclusive(
      async () =>
        (isKnown ? undefined : await findWalletsToAdd({ backgroundApi, place: 'daily' })) ??
        findWalletsToAdd({ backgroundApi, place: 'apart' }),
    )
    if (found) await backgroundApi.serviceCloudBackup.keepEarlierBackups()
    return found
  }

  /** The user does without what only the copy of that time still has. It may have been set apart meanwhile. */
  @backgroundMethod()
  async giveUpLostWallets({ madeAt }: { madeAt: number }): Promise<void> {
    const { localDb, servicePassword } = this.backgroundApi
    await servicePassword.confirmWalletChange(EReasonForNeedPassword.RemoveWallet)
    const isOfThen = async (place: BackupPlace) =>
      (await localDb.hasBackup(place)) &&
      localDb.withBackup((backup) => backup.getAll({ store: 'Backup' })[0]?.madeAt === madeAt, place)
    await this.queue.runExclusive(async () => {
      if (await isOfThen('daily')) await this.backup({ mayDropLost: true })
      if (await isOfThen('apart')) await localDb.removeBackup('apart')
    })
  }

  async eraseBackup(): Promise<void> {
    const { localDb } = this.backgroundApi
    await this.queue.runExclusive(async () => {
      await localDb.removeBackup()
      await localDb.removeBackup('apart')
    })
  }

  private async backup(options?: { mayDropLost: boolean }): Promise<void> {
    appResetState.checkNotInResetting()
    this.mayHaveLastCopy = !(await backupDatabase({ ...options, backgroundApi: this.backgroundApi }))
  }

  private async remove(findRemoved: Parameters<typeof removeFromBackup>[0]['findRemoved']): Promise<void> {
    const { localDb } = this.backgroundApi
    await this.queue.runExclusive(async () => {
      await runAndLogFailure('A removed wallet may be offered as a lost one', () =>
        removeFromBackup({ localDb, place: 'apart', findRemoved, mayHaveLastCopy: true }),
      )
      await removeFromBackup({ localDb, place: 'daily', findRemoved, mayHaveLastCopy: this.mayHaveLastCopy })
    })
  }
}
