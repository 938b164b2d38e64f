import type { BackgroundApi } from '@background/api/BackgroundApi'
import { v4migrationPersistAtom } from '@background/states/atoms'

/**
 * The user knows that the wallets are gone, and begins anew. What the daily copy has of them goes as well. The next
 * wallets get the ids of the lost ones, so nothing that was true of those may hold for them.
 */
export async function acceptLostWallets({ backgroundApi }: { backgroundApi: BackgroundApi }): Promise<void> {
  const { serviceCloudBackup, serviceDApp, serviceDBBackup, simpleDb } = backgroundApi
  await serviceCloudBackup.keepEarlierBackups()
  await serviceDBBackup.eraseBackup()
  // Sites would see accounts that nobody has connected to them.
  await serviceDApp.disconnectAllWebsites()
  // The previous version's wallets would count as moved, and may have been lost with the others.
  await simpleDb.v4MigrationResult.clearRawData()
  await v4migrationPersistAtom.set((state) => ({ ...state, v4migrationAutoStartDisabled: false }))
  await simpleDb.accountValue.clearRawData()
  await simpleDb.referralCode.setRawData((current) => current && { ...current, wallets: {} })
  await simpleDb.accountSelector.setRawData((current) => current && { ...current, selectorInfo: {} })
}
