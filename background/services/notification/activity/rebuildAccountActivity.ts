import { countEnabledAccounts } from '@background/dbs/simple/entities/SimpleDbEntityNotificationSettings'
import type { NotificationSettings } from '@background/dbs/simple/entities/SimpleDbEntityNotificationSettings'
import { NOTIFICATION_ACCOUNT_ACTIVITY_DEFAULT_ENABLED as defaultEnabled } from '@shared/constants/notifications'
import type { AccountActivitySettings } from '@shared/types/notification'
import { listWithHiddenWallets } from '@shared/notifications/listWithHiddenWallets'

type WalletWithAccounts = {
  id: string
  hiddenWallets?: WalletWithAccounts[]
  dbAccounts?: { id: string }[]
  dbIndexedAccounts?: { id: string }[]
}

/**
 * Brings the switches in line with the accounts that there are. The first ones are on until as many tell of their
 * activity as may; what the user has switched off stays off.
 */
export function rebuildAccountActivity({
  notificationWallets,
  maxAccountCount,
  currentAccountActivity,
  settings,
}: {
  notificationWallets: WalletWithAccounts[]
  maxAccountCount: number
  currentAccountActivity: AccountActivitySettings
  /** As stored. */
  settings: NotificationSettings | undefined
}): AccountActivitySettings {
  const isFirstTime = !settings?.accountActivity
  const isFull = countEnabledAccounts(settings?.accountActivity) >= maxAccountCount
  let count = 0

  const rebuildWallet = ({ id: walletId, dbAccounts, dbIndexedAccounts }: WalletWithAccounts) => {
    const current = currentAccountActivity[walletId] ?? { enabled: defaultEnabled, accounts: {} }
    const accounts = { ...current.accounts }
    let isWalletEnabled = false
    for (const { id } of dbAccounts ?? dbIndexedAccounts ?? []) {
      const before = accounts[id]?.enabled
      const isWanted = isFirstTime || (current.enabled && (before ?? !isFull))
      const enabled = isWanted && count < maxAccountCount
      if (enabled) {
        count += 1
        isWalletEnabled = true
      }
      // The switches under one that is off are what the user finds when it is on again.
      const isKept = !isFirstTime && !current.enabled
      accounts[id] = { enabled: isKept ? before === true : enabled }
    }
    return [walletId, { enabled: isWalletEnabled, accounts }] as const
  }

  return Object.fromEntries(listWithHiddenWallets(notificationWallets).map(rebuildWallet))
}
