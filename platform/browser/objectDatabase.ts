import { isDatabaseStored } from '../objectDatabase/isDatabaseStored'
import { openObjectDatabase } from '../objectDatabase/openObjectDatabase'
import { removeObjectDatabase } from '../objectDatabase/removeObjectDatabase'
import type { ObjectDatabasePort } from '../ports/objectDatabase'
import { databasesFound, leaveBrokenFiles, openBucket } from './databasePlace'

const openFactory = async (bucket?: string) => {
  await databasesFound
  return openBucket(bucket)
}

/** Safari keeps a page that was left, but not its ownership. */
const startAnewIfKept = ({ persisted }: PageTransitionEvent) => {
  if (persisted) window.location.reload()
}

export const objectDatabase: ObjectDatabasePort = {
  open: async (options) => {
    window.addEventListener('pageshow', startAnewIfKept)
    return openObjectDatabase({ factory: await openFactory(options.bucket), locks: navigator.locks, options })
  },
  exists: async ({ name, bucket }) => {
    // Opening a bucket would make it.
    if (bucket && navigator.storageBuckets && !(await navigator.storageBuckets.keys()).includes(bucket))
      return false
    return isDatabaseStored({ factory: await openFactory(bucket), name })
  },
  remove: async ({ name, bucket }) => {
    // The files go with it, and all that was ever written there.
    if (bucket && navigator.storageBuckets) return navigator.storageBuckets.delete(bucket)
    try {
      await removeObjectDatabase({ factory: await openFactory(), name })
    } catch (error) {
      if (!navigator.storageBuckets) throw error
      await leaveBrokenFiles()
    }
  },
  // What was erased stays in Chromium's files until all databases are gone.
  wipe: async () => {
    const factory = await openFactory()
    const databases = await factory.databases()
    await Promise.all(databases.map(({ name = '' }) => removeObjectDatabase({ factory, name })))
  },
}
