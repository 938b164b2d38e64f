/*
 * Stores the outcome of a firmware check in the device's record as verifiedAtVersion. The outcome
 * is first turned into a version, an empty text or undefined, and then written in one transaction.
 */
import { deviceHelpers } from '@hardware-sdk/deviceHelpers'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import type { RefilledDevice } from '@shared/types/refilledRecords'
import type { LocalDatabase } from '../storage/LocalDatabase'
import { txUpdateRecords } from '../storage/writeRecords'

export type FirmwareVerifyResult = 'official' | 'unofficial' | 'unknown'

/** Remembers the version that was found genuine. Without one, the firmware is checked again before it is used. */
export async function updateFirmwareVerified({
  db,
  device,
  verifyResult,
}: {
  db: LocalDatabase
  device: RefilledDevice
  verifyResult: FirmwareVerifyResult
}): Promise<void> {
  // Worked out before the write starts, so a failure here leaves the record as it was.
  const verifiedAtVersion = await getVerifiedVersion({ device, verifyResult })
  await db.write((tx) =>
    txUpdateRecords({
      tx,
      name: 'Device',
      ids: [device.id],
      // An undefined version is assigned too, so an unknown result replaces what an earlier check
      // left.
      updater: (record) => Object.assign(record, { verifiedAtVersion }),
    }),
  )
}

async function getVerifiedVersion({
  device,
  verifyResult,
}: {
  device: RefilledDevice
  verifyResult: FirmwareVerifyResult
}): Promise<string | undefined> {
  if (verifyResult === 'unknown') return undefined
  // Both this and undefined are falsy: a reader who must tell unofficial from unknown has to
  // compare with the empty text.
  if (verifyResult === 'unofficial') return ''
  const features = checkIsDefined(device.featuresInfo)
  return deviceHelpers.getDeviceVersionStr({ features })
}
