import type { ELocalDBStoreNames } from '../records/ELocalDBStoreNames'
import type { LocalDbRecords } from '../records/LocalDbRecords'
import { localDbSchemas } from '../records/localDbSchemas'

/** Takes off again what reads for display add to a record. */
export function toStoredRecord<Name extends ELocalDBStoreNames>({
  name,
  record,
}: {
  name: Name
  record: LocalDbRecords[Name]
}): LocalDbRecords[Name] {
  const stored = { ...record }
  for (const field in stored) {
    if (!Object.hasOwn(localDbSchemas[name].fields, field)) Reflect.deleteProperty(stored, field)
  }
  return stored
}
