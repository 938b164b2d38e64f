/*
 * Stores which wallets and accounts notify of activity, along with a backup copy of those
 * settings. Saving replaces the current settings and leaves the backup alone; the backup is taken
 * from the current ones and can then be changed switch by switch. An account counts as enabled
 * only if its wallet is enabled too.
 */
import { isAccountActivityEnabled } from '@shared/notifications/accountActivity'
import type { AccountActivitySettings } from '@shared/types/notification'
import { backgroundMethod } from '../../../api/backgroundMethod'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

export type NotificationSettings = {
  /** Missing until there is an account. */
  accountActivity?: AccountActivitySettings
  /** As it was before the server allowed fewer accounts. */
  vudadBackupAccountActivity?: AccountActivitySettings
}

export class SimpleDbEntityNotificationSettings extends SimpleDbEntityBase<NotificationSettings> {
  readonly entityName = simpleDbEntityNames.notificationSettings
  override readonly enableCache = true

  /**
   * Works on data the caller has read, so many accounts can be checked without a read for each.
   */
  isAccountActivityEnabled({
    notificationSettingsRawData,
    walletId,
    accountId,
    indexedAccountId,
  }: {
    notificationSettingsRawData: NotificationSettings | undefined
    walletId: string
    accountId: string
    indexedAccountId?: string
  }): boolean {
    const settings = notificationSettingsRawData?.accountActivity
    // An empty indexedAccountId falls back to accountId as well, hence || and not ??.
    return isAccountActivityEnabled({ settings, walletId, accountId: indexedAccountId || accountId })
  }

  /** Those whose wallet is switched on, too. */
  @backgroundMethod()
  async getEnabledAccountCount(): Promise<number> {
    return countEnabledAccounts((await this.getRawData())?.accountActivity)
  }

  async saveAccountActivityNotificationSettings(accountActivity: AccountActivitySettings): Promise<void> {
    await this.setRawData((current) => ({ ...current, accountActivity }))
  }

  /**
   * A second call overwrites the first backup with the settings of that moment.
   */
  async backupVudadAccountActivityNotificationSettings(): Promise<void> {
    await this.setRawData((current) => ({ ...current, vudadBackupAccountActivity: current?.accountActivity }))
  }

  /** Keeps the backup in step with a switch: that of the wallet itself where no account is named. */
  @backgroundMethod()
  async updateBackupVudadAccountActivityNotificationSettings({
    enabled,
    walletId,
    accountId,
  }: {
    enabled: boolean
    walletId: string
    accountId: string | null
  }): Promise<void> {
    await this.setRawData((current) => {
      const backup = current?.vudadBackupAccountActivity
      // A switch alone never starts a backup.
      if (!backup) return undefined
      // A wallet new to the backup starts switched off, so enabling one of its accounts doesn't
      // enable the wallet.
      const wallet = backup[walletId] ?? { enabled: false, accounts: {} }
      const changed = accountId
        ? { ...wallet, accounts: { ...wallet.accounts, [accountId]: { enabled } } }
        : { ...wallet, enabled }
      return { ...current, vudadBackupAccountActivity: { ...backup, [walletId]: changed } }
    })
  }
}

/**
 * A wallet that is on with accounts on, off and on adds 2; one that is off adds 0, whatever its
 * accounts say.
 */
export const countEnabledAccounts = (settings: AccountActivitySettings = {}): number =>
  Object.values(settings)
    .filter(({ enabled }) => enabled)
    .flatMap(({ accounts }) => Object.values(accounts))
    .filter(({ enabled }) => enabled).length
