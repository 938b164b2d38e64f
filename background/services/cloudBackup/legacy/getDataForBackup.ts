import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { BrowserBookmark } from '@background/dbs/simple/entities/SimpleDbEntityBrowserBookmarks'
import { encryptStringAsync } from '@secret/index'
import type { AddressBookItem } from '@shared/types/addressBookItem'
import type { TransferPrivateData } from '@shared/types/transferData'
import type { LegacyBackup } from './legacyBackup'

/** What the public data only counts. */
export type LegacyBackupContents = Pick<TransferPrivateData, 'importedAccounts' | 'watchingAccounts'> & {
  HDWallets: TransferPrivateData['wallets']
  contacts: Record<string, AddressBookItem>
  discoverBookmarks?: BrowserBookmark[]
  /** In the order of the credentials: an imported account's id has its public key in it. */
  credentialIds?: string[]
}

export async function getDataForBackup({
  backgroundApi,
  password,
}: {
  backgroundApi: BackgroundApi
  /** Encoded. */
  password: string
}): Promise<Pick<LegacyBackup, 'appVersion' | 'publicData' | 'privateData'>> {
  const { localDb, serviceAddressBook, serviceCloudBackup, serviceDiscovery, serviceVudadTransfer } =
    backgroundApi
  const { appVersion = '', privateData } = await serviceVudadTransfer.buildTransferData({
    isForCloudBackup: true,
  })
  const { isSafe, items } = await serviceAddressBook.getSafeRawItems({ password })
  const discoverBookmarks = await serviceDiscovery.getBrowserBookmarks()
  // A passcode that was changed meanwhile would open only half of the backup.
  await localDb.verifyPassword({ password })
  // Somebody else changed the book: only earlier backups still have the user's recipients.
  if (!isSafe) await serviceCloudBackup.keepEarlierBackups()

  const { wallets, importedAccounts, watchingAccounts, credentials } = privateData
  // Only today's passcode opens this backup. Who hasn't written a phrase down is still reminded after restoring it.
  const stored = (await localDb.getWallets()).wallets
  const backedUp = new Set(stored.flatMap(({ id, backuped }) => (backuped ? id : [])))
  const contents: LegacyBackupContents = {
    HDWallets: Object.fromEntries(
      Object.entries(wallets).map(([id, wallet]) => [id, { ...wallet, backuped: backedUp.has(id) }]),
    ),
    importedAccounts,
    watchingAccounts,
    contacts: Object.fromEntries(items.map((item) => [item.id, item])),
    discoverBookmarks,
    credentialIds: Object.keys(credentials),
  }
  return {
    appVersion,
    publicData: {
      HDWallets: Object.fromEntries(
        Object.values(wallets).map(({ id, indexedAccountUUIDs }) => [id, { indexedAccountUUIDs }]),
      ),
      importedAccounts: countOnly(Object.values(importedAccounts)),
      watchingAccounts: countOnly(Object.values(watchingAccounts)),
      contacts: countOnly(items),
      discoverBookmarks: discoverBookmarks.map(() => ({})),
    },
    privateData: {
      credentials: Object.fromEntries(Object.values(credentials).entries()),
      contents: await encryptStringAsync({
        data: JSON.stringify(contents),
        dataEncoding: 'utf8',
        password,
      }),
    },
  }
}

/** By their place, as their ids would tell what they are. */
const countOnly = (items: unknown[]): Record<string, object> =>
  Object.fromEntries(items.map((_item, place) => [place, {}]))
