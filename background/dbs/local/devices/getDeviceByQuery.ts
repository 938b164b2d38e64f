/*
 * Turns each given argument into a test and returns the first stored device that passes them all.
 * The hardware SDK is loaded first, as it works out the uuid from features.
 */
import { CoreSDKLoader } from '@hardware-sdk/CoreSDKLoader'
import type { DeviceFeatures } from '@shared/types/deviceFeatures'
import type { RefilledDevice } from '@shared/types/refilledRecords'
import type { LocalDbReader } from '../storage/LocalDatabase'
import { getAllDevices } from './getDevices'

/** The first device that meets every given criterion; without any, none does. */
export async function getDeviceByQuery({
  db,
  connectId,
  featuresDeviceId,
  features,
}: {
  db: LocalDbReader
  /** Of any way to the device. */
  connectId?: string
  featuresDeviceId?: string
  features?: DeviceFeatures
}): Promise<RefilledDevice | undefined> {
  const { getDeviceUUID, readFeatures } = await CoreSDKLoader()
  const criteria: ((device: RefilledDevice) => boolean)[] = []
  if (connectId) {
    criteria.push((device) =>
      [device.connectId, device.usbConnectId, device.bleConnectId].includes(connectId),
    )
  }
  if (featuresDeviceId) criteria.push((device) => device.deviceId === featuresDeviceId)
  if (features) {
    const uuid = getDeviceUUID(readFeatures(features))
    // Records stored without a uuid are compared by the one worked out from their features.
    const uuidOf = (device: RefilledDevice) => device.uuid || getDeviceUUID(readFeatures(device.featuresInfo))
    // Without the check for an empty uuid, features that give none would match a device that has
    // none either.
    criteria.push((device) => uuid !== '' && uuidOf(device) === uuid)
  }
  // On an empty list every() is true, so the first device would be returned.
  if (criteria.length === 0) return undefined
  return getAllDevices({ db }).find((device) => criteria.every((isMet) => isMet(device)))
}
