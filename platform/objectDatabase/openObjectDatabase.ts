/*
 * Opens a database step by step: gain the ownership, open the storage, claim it, bring its rows to
 * the wanted version, and hand everything to `MemoryFirstDatabase`. The ownership comes first, so
 * a refused caller never touches the storage.
 */
import type { ObjectDatabase, ObjectDatabaseOptions, StoreObjects } from '../ports/objectDatabase'
import { acquireOwnership, type OwnershipLocks } from './acquireOwnership'
import { DatabaseStorage } from './DatabaseStorage'
import { LostSignal } from './LostSignal'
import { MemoryFirstDatabase } from './MemoryFirstDatabase'
import { upgradeRows } from './upgradeRows'

export async function openObjectDatabase<Stores extends StoreObjects<Stores>>({
  factory,
  locks,
  options,
}: {
  factory: IDBFactory
  locks: OwnershipLocks
  options: ObjectDatabaseOptions<Stores>
}): Promise<ObjectDatabase<Stores>> {
  const { name, version, takeOver = false } = options
  const lost = new LostSignal()
  const release = await acquireOwnership({
    locks,
    name,
    takeOver,
    onTakenOver: () => lost.report('takenOver'),
  })
  const openStorage = () =>
    DatabaseStorage.open({ factory, name, onClosed: () => lost.report('storageClosed') })
  let storage: DatabaseStorage | undefined
  try {
    storage = await openStorage()
    const schemas = options.stores
    const stores: string[] = []
    // Archive stores are not named in the claim, as their records aren't meant for memory.
    for (const store in schemas) if (!schemas[store].isArchive) stores.push(store)
    let { storedVersion, rows } = await storage.claim({ version, stores })
    if (storedVersion !== version) {
      // An undefined version means that there is nothing to migrate; the new version is still
      // written below.
      if (storedVersion !== undefined) rows = await upgradeRows({ rows, fromVersion: storedVersion, options })
      await storage.replace({ version, rows })
    }
    return new MemoryFirstDatabase({ schemas, version, rows, storage, openStorage, lost, release })
  } catch (error) {
    storage?.close()
    // A failed open must not keep the ownership, or the next attempt would be refused.
    release()
    throw error
  }
}
