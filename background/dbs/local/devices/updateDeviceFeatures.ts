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
  const text = stableStringify(features)
  await db.write((tx) =>
    txUpdateRecords({
      tx,
      name: 'Device',
      ids: [known.id],
      updater: (device) => Object.assign(device, { features: text }),
    }),
  )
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
  db.write((tx) =>
    txUpdateRecords({
      tx,
      name: 'Device',
      ids: [dbDeviceId],
      updater: (device) => {
        const { featuresInfo } = refillDeviceInfo(device)
        return Object.assign(device, { features: stableStringify({ ...featuresInfo, ...fields }) })
      },
    }),
  )
