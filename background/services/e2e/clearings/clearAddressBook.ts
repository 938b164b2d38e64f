/*
 * Empties the address book's raw data, then the former names and sync items that would still tell
 * what was in it. Only when all of that is gone do the new timestamp and the event announce the
 * change, so whoever reads the book again finds it empty.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { addressBookPersistAtom } from '@background/states/atoms'
import { EChangeHistoryEntityType } from '@shared/enums/changeHistory'
import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { eraseSyncItems } from './eraseSyncItems'
import { forgetFormerNames } from './forgetFormerNames'

export async function clearAddressBook(backgroundApi: BackgroundApi): Promise<void> {
  const { serviceAddressBook, simpleDb } = backgroundApi
  await simpleDb.addressBook.clearRawData()
  // This lives in the service and not in the store, so clearing the raw data doesn't reset it.
  serviceAddressBook.verifyHashTimestamp = undefined
  await forgetFormerNames(backgroundApi, EChangeHistoryEntityType.AddressBook)
  await eraseSyncItems(backgroundApi, EVudadCloudSyncDataType.AddressBook)
  await addressBookPersistAtom.set((state) => ({ ...state, updateTimestamp: Date.now() }))
  appEventBus.emit(EAppEventBusNames.AddressBookUpdate, undefined)
}
