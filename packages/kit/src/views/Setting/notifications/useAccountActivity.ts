/*
 * Holds the account switches while the page is open, enforces the limit on enabled accounts and
 * saves each change. A turn function counts the free places, refuses if there are none, and
 * otherwise builds new settings with the pure switch functions and passes them to `save`. The
 * state drives the drawing, while the ref always has the newest settings for the next change to
 * build on.
 */
import { useRef, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useMaxAccountCount } from '@kit/hooks/notifications/useMaxAccountCount'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { listWithHiddenWallets } from '@shared/notifications/listWithHiddenWallets'
import type { AccountActivitySettings } from '@shared/types/notification'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { countEnabled, listAccounts, switchAccount, switchWallet } from './accountActivitySwitches'

const { serviceNotification, simpleDb } = backgroundApiProxy

/**
 * A null `accountId` means that the wallet itself was switched.
 */
type Change = { walletId: string; accountId: string | null; enabled: boolean }

/** The switches as the page was opened with them, and their changes, each of which is saved at once. */
export function useAccountActivity({
  wallets,
  accountActivity,
}: {
  wallets: RefilledWallet[]
  accountActivity: AccountActivitySettings
}) {
  const maxAccountCount = useMaxAccountCount()
  // The prop gives only the first value; settings that arrive later under the same mounted
  // component are not taken over.
  const [settings, setSettings] = useState(accountActivity)
  // Two presses may come before the page is drawn again.
  const latest = useRef(settings)
  const listed = listWithHiddenWallets(wallets)

  const save = (next: AccountActivitySettings, change: Change) => {
    // The ref is set before any waiting, so a second press counts and changes what the first one
    // left.
    latest.current = next
    setSettings(next)
    void tryWithToast(async () => {
      // The whole settings are saved first, and the backup of the single change is written only if
      // that succeeded. The switches on the page don't go back after a failure.
      await serviceNotification.saveAccountActivityNotificationSettings(next)
      await simpleDb.notificationSettings.updateBackupVudadAccountActivityNotificationSettings(change)
    })
  }
  // With a limit of 20 and 18 enabled, 2 are free. With 22 enabled the difference is -2, and
  // raising it to 0 is what lets the checks for zero refuse.
  const countFreePlaces = () => Math.max(maxAccountCount - countEnabled(latest.current, listed), 0)

  return {
    settings,
    maxAccountCount,
    enabledCount: countEnabled(settings, listed),
    /** False when no further account may be switched on. */
    turnWallet: (wallet: RefilledWallet, enabled: boolean): boolean => {
      const freePlaces = countFreePlaces()
      // Only turning on can be refused; turning off works even above the limit.
      if (enabled && freePlaces === 0) return false
      const { id: walletId } = wallet
      const accountIds = listAccounts(wallet).map(({ id }) => id)
      const next = switchWallet({ settings: latest.current, walletId, accountIds, enabled, freePlaces })
      save(next, { walletId, accountId: null, enabled })
      return true
    },
    turnAccount: (walletId: string, accountId: string, enabled: boolean): boolean => {
      if (enabled && countFreePlaces() === 0) return false
      const next = switchAccount({ settings: latest.current, walletId, accountId, enabled })
      save(next, { walletId, accountId, enabled })
      return true
    },
  }
}
