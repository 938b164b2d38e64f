/*
 * Looks for the name in the browser's list first, then opens the storage just long enough to see
 * whether a version was written.
 */
import { DatabaseStorage } from './DatabaseStorage'

/** Opens only what is there: opening would make it. */
export async function isDatabaseStored({
  factory,
  name,
}: {
  factory: IDBFactory
  name: string
}): Promise<boolean> {
  const databases = await factory.databases()
  if (!databases.some((database) => database.name === name)) return false
  const storage = await DatabaseStorage.open({ factory, name, onClosed: () => undefined })
  try {
    // Without `await`, `finally` would close the storage before the read is done.
    return (await storage.readVersion()) !== undefined
  } finally {
    storage.close()
  }
}
