import type { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import { readFields } from '@shared/helpers/readFields'
import { parseStoredJson } from '../../../dbs/local/storage/parseStoredJson'
import type { SyncPayload } from '../../../dbs/local/syncItems/SyncTarget'
import { syncTypes } from './syncTypes'

/** All fields, also those that only newer versions know. */
export const readPayload = (rawData: string | undefined): Record<string, unknown> =>
  readFields(readFields(parseStoredJson<unknown>(rawData)).payload)

/** What another device wrote. Nothing if it lacks what every device sends: it would break lists and pages here. */
export function readSyncPayload<DataType extends EVudadCloudSyncDataType>({
  dataType,
  rawData,
}: {
  dataType: DataType
  rawData: string | undefined
}): SyncPayload<DataType> | undefined {
  const payload = readPayload(rawData)
  const isComplete = (value: Record<string, unknown>): value is SyncPayload<DataType> & typeof value =>
    Object.entries(syncTypes[dataType].needed).every(
      ([field, kind]) => value[field] !== null && typeof value[field] === kind,
    )
  return isComplete(payload) ? payload : undefined
}
