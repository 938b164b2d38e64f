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
  let storage: DatabaseStorage | undefined
  try {
    storage = await DatabaseStorage.open({ factory, name, onClosed: () => lost.report('storageClosed') })
    let { storedVersion, rows } = await storage.claim({ version })
    if (storedVersion !== version) {
      if (storedVersion !== undefined) rows = await upgradeRows({ rows, fromVersion: storedVersion, options })
      await storage.replaceAll({ version, rows })
    }
    return new MemoryFirstDatabase({ schemas: options.stores, rows, storage, lost, release })
  } catch (error) {
    storage?.close()
    release()
    throw error
  }
}
