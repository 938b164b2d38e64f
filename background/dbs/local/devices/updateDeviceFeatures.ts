import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { stableStringify } from '@shared/helpers/stableStringify'
import type { DeviceFeatures } from '@shared/types/deviceFeatures'
import type { LocalDatabase } from '../storage/LocalDatabase'
import { txUpdateRecords } from '../storage/writeRecords'
import { getDeviceByQuery } from './getDeviceByQuery'
import { refillDeviceInfo } from './refillDeviceInfo'

/** Keeps what a known device last said about itself. */
export async function updateDevice({
  db,
  features,
}: {
  db: LocalDatabase
  features: DeviceFeatures
}): Promise<void> {
  // After a reset, the same device may be stored twice.
  const known =
    (await getDeviceByQuery({ db, features, featuresDeviceId: features.device_id ?? undefined })) ??
    (await getDeviceByQuery({ db, features }))
  if (!known) return
  // A locked device may keep to itself whether it takes passphrases.
  const passphrase_protection =
    features.passphrase_protection ?? known.featuresInfo?.passphrase_protection ?? undefined
  const told = { ...features, passphrase_protection }
  // Each call to a device tells them, and mostly nothing new.
  if (known.features === stableStringify(told)) return
  await writeFeatures({ db, dbDeviceId: known.id, change: () => told })
}

/** Lays fields over the stored features; one without a value is taken away. */
export const mergeDeviceFeatures = ({
  db,
  dbDeviceId,
  fields,
}: {
  db: LocalDatabase
  dbDeviceId: string
  fields: DeviceFeatures
}): Promise<void> =>
  writeFeatures({ db, dbDeviceId, change: (featuresInfo) => ({ ...featuresInfo, ...fields }) })

/** Tells the screens, which show some of it. */
async function writeFeatures({
  db,
  dbDeviceId,
  change,
}: {
  db: LocalDatabase
  dbDeviceId: string
  change: (featuresInfo: DeviceFeatures | undefined) => DeviceFeatures
}): Promise<void> {
  await db.write((tx) =>
    txUpdateRecords({
      tx,
      name: 'Device',
      ids: [dbDeviceId],
      updater: (device) => {
        const features = stableStringify(change(refillDeviceInfo(device).featuresInfo))
        return Object.assign(device, { features })
      },
    }),
  )
  appEventBus.emit(EAppEventBusNames.HardwareFeaturesUpdate, { deviceId: dbDeviceId })
}
