import type { BackgroundApi } from '@background/api/BackgroundApi'
import { notificationsAtom } from '@background/states/atoms'
import { NOTIFICATION_ACCOUNT_ACTIVITY_DEFAULT_MAX_ACCOUNT_COUNT as defaultMax } from '@shared/constants/notifications'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { listWithHiddenWallets } from '@shared/notifications/listWithHiddenWallets'
import { mergeBackupActivity } from './mergeBackupActivity'
import { rebuildAccountActivity } from './rebuildAccountActivity'

/** Makes the switches of accounts that have none yet, and drops those of wallets that are gone. */
export async function fixAccountActivityNotificationSettings({
  backgroundApi: { serviceNotification, simpleDb },
  notificationWallets,
}: {
  backgroundApi: BackgroundApi
  notificationWallets?: RefilledWallet[]
}): Promise<void> {
  const wallets = notificationWallets ?? (await serviceNotification.getNotificationWalletsWithAccounts())
  const hasAccounts = listWithHiddenWallets(wallets).some(
    ({ dbAccounts, dbIndexedAccounts }) => (dbAccounts ?? dbIndexedAccounts ?? []).length > 0,
  )
  const { maxAccountCount = defaultMax } = await notificationsAtom.get()
  // In one step: a switch that the user turns meanwhile must not turn back.
  await simpleDb.notificationSettings.setRawData((settings) => {
    // Switches made before the first account would leave that one off.
    if (!hasAccounts) return { ...settings, accountActivity: undefined }
    const saved = settings?.accountActivity ?? {}
    const backup = maxAccountCount > defaultMax ? settings?.vudadBackupAccountActivity : undefined
    const accountActivity = rebuildAccountActivity({
      notificationWallets: wallets,
      maxAccountCount,
      currentAccountActivity: backup ? mergeBackupActivity({ saved, backup }) : saved,
      settings,
    })
    return { ...settings, accountActivity }
  })
}
