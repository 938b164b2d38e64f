/*
 * Groups the rows by store, lets `migrate` change them, then rebuilds each record by the current
 * schema. An invalid record or a repeated id throws, so the caller gets a full set of rows or
 * none.
 */
import type { ObjectDatabaseOptions, OldStores, StoredObject, StoreObjects } from '../ports/objectDatabase'
import type { StoredRow } from './DatabaseStorage'
import { ObjectDatabaseError } from './ObjectDatabaseError'
import { checkRecord, copyRecord } from './records'

/** Brings the records of an older version to the current schema. */
export async function upgradeRows<Stores extends StoreObjects<Stores>>({
  rows,
  fromVersion,
  options,
}: {
  rows: StoredRow[]
  fromVersion: number
  options: ObjectDatabaseOptions<Stores>
}): Promise<StoredRow[]> {
  const stores: OldStores = {}
  for (const { store, record } of rows) (stores[store] ??= []).push({ ...record })
  await options.migrate?.({ fromVersion, stores })

  const upgraded: StoredRow[] = []
  for (const store in options.stores) {
    const schema = options.stores[store]
    const ids = new Set<string>()
    for (const old of stores[store] ?? []) {
      // Copying first drops fields that the schema no longer has, which `checkRecord` would refuse
      // as undeclared.
      const source = copyRecord({ schema, source: old })
      const record: StoredObject = checkRecord({ store, schema, source })
      if (ids.has(record.id)) {
        throw new ObjectDatabaseError('duplicateId', `${store}: the upgrade gave the id "${record.id}" twice`)
      }
      ids.add(record.id)
      // Positions run on across stores: after two records at 0 and 1, the next store starts at 2.
      upgraded.push({ store, position: upgraded.length, record })
    }
  }
  return upgraded
}
