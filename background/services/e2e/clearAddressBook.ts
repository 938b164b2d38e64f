/*
 * Empties the address book through its service, then drops the changes remembered of its entries
 * and its records among the sync items. The steps run in turn, so a failure leaves the later ones
 * undone.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { EChangeHistoryEntityType } from '@shared/enums/changeHistory'
import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import { eraseSyncItems } from './eraseSyncItems'

export async function clearAddressBook(backgroundApi: BackgroundApi): Promise<void> {
  const { serviceAddressBook, simpleDb } = backgroundApi
  await serviceAddressBook.eraseBook()
  await simpleDb.changeHistory.forgetChanges({ entityTypes: [EChangeHistoryEntityType.AddressBook] })
  await eraseSyncItems(backgroundApi, EVudadCloudSyncDataType.AddressBook)
}
