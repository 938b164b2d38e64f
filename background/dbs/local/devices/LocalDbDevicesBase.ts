/*
 * Offers the device operations as methods of the local database. Each one waits for this.ready and
 * then hands the opened database to the function that does the work; where arguments are spread,
 * db comes last and so replaces any db among them. Features are changed by merging fields through
 * mergeDeviceFeatures, whereas connect ids and settings are fields of the device record itself.
 */
import type { DBDevice } from '@shared/types/dbDevice'
import type { DeviceFeatures } from '@shared/types/deviceFeatures'
import type { DeviceSettings, RefilledDevice } from '@shared/types/refilledRecords'
import type { OperationArgs } from '../storage/OperationArgs'
import { toStoredRecord } from '../storage/toStoredRecord'
import { updateRecord } from '../storage/updateRecord'
import { txAddRecords, txRemoveRecords, txUpdateRecords } from '../storage/writeRecords'
import { LocalDbSyncItemsBase } from '../syncItems/LocalDbSyncItemsBase'
import { getDeviceByQuery } from './getDeviceByQuery'
import { getAllDevices, getDevice } from './getDevices'
import { getExistingDevice } from './getExistingDevice'
import { getWalletDevice, getWalletDeviceSafe } from './getWalletDevice'
import { addHardwareHomeScreen, getHardwareHomeScreen } from './hardwareHomeScreens'
import { mergeDeviceFeatures, updateDevice } from './updateDeviceFeatures'
import { updateFirmwareVerified } from './updateFirmwareVerified'

type ById = { dbDeviceId: string }

/** Hardware devices as they were last seen, and the pictures made for them. */
export class LocalDbDevicesBase extends LocalDbSyncItemsBase {
  async getAllDevices(): Promise<{ devices: RefilledDevice[] }> {
    return { devices: getAllDevices({ db: await this.ready }) }
  }

  /**
   * Rejects for an unknown id, where getExistingDevice and getDeviceByQuery resolve to undefined.
   */
  async getDevice(id: string): Promise<RefilledDevice> {
    return getDevice({ db: await this.ready, id })
  }

  async getExistingDevice(args: OperationArgs<typeof getExistingDevice>) {
    return getExistingDevice({ ...args, db: await this.ready })
  }

  async getDeviceByQuery(args: OperationArgs<typeof getDeviceByQuery>) {
    return getDeviceByQuery({ ...args, db: await this.ready })
  }

  /**
   * Rejects for a wallet without a device, where getWalletDeviceSafe resolves to undefined.
   */
  async getWalletDevice(args: OperationArgs<typeof getWalletDevice>) {
    return getWalletDevice({ ...args, db: await this.ready })
  }

  async getWalletDeviceSafe(args: OperationArgs<typeof getWalletDeviceSafe>) {
    return getWalletDeviceSafe({ ...args, db: await this.ready })
  }

  /**
   * Without skipIfExists, a device id that is already stored makes the add fail. The record is
   * prepared before the write begins, which keeps that work out of the transaction.
   */
  async addDbDevice({ device, skipIfExists }: { device: DBDevice; skipIfExists?: boolean }): Promise<void> {
    const db = await this.ready
    const records = [toStoredRecord({ name: 'Device', record: device })]
    await db.write((tx) => txAddRecords({ tx, name: 'Device', records, skipIfExists }))
  }

  async updateDevice(args: OperationArgs<typeof updateDevice>): Promise<void> {
    await updateDevice({ ...args, db: await this.ready })
  }

  /**
   * Only the label is handed to the merge, so a change of another feature at the same time isn't
   * overwritten.
   */
  async updateDeviceFeaturesLabel({ dbDeviceId, label }: ById & { label: string }): Promise<void> {
    await mergeDeviceFeatures({ db: await this.ready, dbDeviceId, fields: { label } })
  }

  async updateDeviceFeaturesPassphraseProtection({
    dbDeviceId,
    passphraseProtection,
  }: ById & { passphraseProtection: boolean }): Promise<void> {
    const fields = { passphrase_protection: passphraseProtection }
    await mergeDeviceFeatures({ db: await this.ready, dbDeviceId, fields })
  }

  /** After a firmware update, before the device itself can be asked. */
  async updateDeviceVersionInfo({
    dbDeviceId,
    versionCacheInfo,
    bitcoinOnlyFlag,
  }: ById & { versionCacheInfo: DeviceFeatures; bitcoinOnlyFlag?: DeviceFeatures }): Promise<void> {
    // The flag is spread last and wins over the version info. A key set to undefined survives the
    // spread and clears the stored one: with fw_vendor undefined, an earlier 'x' is gone
    // afterwards.
    const fields = { ...versionCacheInfo, ...bitcoinOnlyFlag }
    await mergeDeviceFeatures({ db: await this.ready, dbDeviceId, fields })
  }

  async updateDeviceConnectId({
    dbDeviceId,
    usbConnectId,
    bleConnectId,
  }: ById & { usbConnectId?: string; bleConnectId?: string }): Promise<void> {
    // connectId is left alone here; to drop the other two ids there is cleanDeviceConnectId.
    const fields = { usbConnectId, bleConnectId, updatedAt: this.timeNow() }
    await updateRecord({ db: await this.ready, name: 'Device', id: dbDeviceId, fields })
  }

  async cleanDeviceConnectId({ dbDeviceId }: ById): Promise<void> {
    const db = await this.ready
    const cleaned = { usbConnectId: undefined, bleConnectId: undefined, updatedAt: this.timeNow() }
    await db.write((tx) =>
      txUpdateRecords({
        tx,
        name: 'Device',
        ids: [dbDeviceId],
        // Object.assign also copies keys whose value is undefined, so the old ids are really
        // overwritten.
        updater: (device) => Object.assign(device, cleaned),
      }),
    )
  }

  async updateFirmwareVerified(args: OperationArgs<typeof updateFirmwareVerified>): Promise<void> {
    await updateFirmwareVerified({ ...args, db: await this.ready })
  }

  async updateDeviceDbSettings({ dbDeviceId, settings }: ById & { settings: DeviceSettings }): Promise<void> {
    // The settings are stored as one JSON text that replaces the earlier one, so the caller must
    // pass the full set, not just what changed.
    const fields = { settingsRaw: JSON.stringify(settings) }
    await updateRecord({ db: await this.ready, name: 'Device', id: dbDeviceId, fields })
  }

  async getHardwareHomeScreen(args: OperationArgs<typeof getHardwareHomeScreen>) {
    return getHardwareHomeScreen({ ...args, db: await this.ready })
  }

  async addHardwareHomeScreen(args: OperationArgs<typeof addHardwareHomeScreen>) {
    return addHardwareHomeScreen({ ...args, db: await this.ready })
  }

  async deleteHardwareHomeScreen({ homeScreenId }: { homeScreenId: string }): Promise<void> {
    const db = await this.ready
    const ids = [homeScreenId]
    // Deleting a picture twice is no error.
    await db.write((tx) => txRemoveRecords({ tx, name: 'HardwareHomeScreen', ids, ignoreNotFound: true }))
  }
}
