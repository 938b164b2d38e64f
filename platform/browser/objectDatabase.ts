import { isDatabaseStored } from '../objectDatabase/isDatabaseStored'
import { openObjectDatabase } from '../objectDatabase/openObjectDatabase'
import { removeObjectDatabase } from '../objectDatabase/removeObjectDatabase'
import type { ObjectDatabasePort } from '../ports/objectDatabase'

declare global {
  interface Navigator {
    /** Only some browsers have it. */
    readonly storageBuckets?: {
      open: (name: string, options?: { persisted?: boolean }) => Promise<{ indexedDB: IDBFactory }>
      delete: (name: string) => Promise<void>
    }
  }
}

/** Browsers without buckets keep all databases side by side. */
const openFactory = async (bucket?: string): Promise<IDBFactory> => {
  if (!bucket || !navigator.storageBuckets) return indexedDB
  return (await navigator.storageBuckets.open(bucket, { persisted: true })).indexedDB
}

export const objectDatabase: ObjectDatabasePort = {
  open: async (options) =>
    openObjectDatabase({ factory: await openFactory(options.bucket), locks: navigator.locks, options }),
  exists: async ({ name, bucket }) => isDatabaseStored({ factory: await openFactory(bucket), name }),
  remove: async ({ name, bucket }) => {
    // The files go with it, and all that was ever written there.
    if (bucket && navigator.storageBuckets) await navigator.storageBuckets.delete(bucket)
    else await removeObjectDatabase({ factory: indexedDB, name })
  },
  // What was erased stays in Chromium's files until all databases are gone.
  wipe: async () => {
    const databases = await indexedDB.databases()
    await Promise.all(databases.map(({ name = '' }) => removeObjectDatabase({ factory: indexedDB, name })))
  },
}
