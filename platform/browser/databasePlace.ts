declare global {
  interface Navigator {
    /** Only some browsers have it. */
    readonly storageBuckets?: {
      open: (name: string, options?: { persisted?: boolean }) => Promise<{ indexedDB: IDBFactory }>
      delete: (name: string) => Promise<void>
      keys: () => Promise<string[]>
    }
  }
}

/** Without the prefix of what a reset clears: broken files stay broken. */
const key = 'kelvraDatabases'

/** Browsers without buckets keep all databases side by side. */
export const openBucket = async (bucket?: string): Promise<IDBFactory> =>
  bucket && navigator.storageBuckets
    ? (await navigator.storageBuckets.open(bucket, { persisted: true })).indexedDB
    : indexedDB

const putDatabasesInto = async (bucket: string) => {
  const value = await openBucket(bucket)
  Object.defineProperty(globalThis, 'indexedDB', { value, configurable: true })
}

async function findDatabases() {
  try {
    const bucket = localStorage.getItem(key)
    if (bucket) await putDatabasesInto(bucket)
  } catch {
    // A page that may not store anything has to start, too.
  }
}

/** Before it, `indexedDB` may still be the place that was left. */
export const databasesFound = findDatabases()

/** Some broken files the browser neither opens nor deletes. From now on, all databases lie in others. */
export async function leaveBrokenFiles(): Promise<void> {
  const bucket = `databases-${Date.now()}`
  await putDatabasesInto(bucket)
  localStorage.setItem(key, bucket)
}
