/*
 * Gives a stored device its features and settings as parsed objects next to the raw texts. An
 * empty or broken text gives undefined there.
 */
import type { DBDevice } from '@shared/types/dbDevice'
import type { DeviceFeatures } from '@shared/types/deviceFeatures'
import type { DeviceSettings, RefilledDevice } from '@shared/types/refilledRecords'
import { parseStoredJson } from '../storage/parseStoredJson'

export const refillDeviceInfo = (device: DBDevice): RefilledDevice => ({
  ...device,
  featuresInfo: parseStoredJson<DeviceFeatures>(device.features),
  settings: parseStoredJson<DeviceSettings>(device.settingsRaw),
})
