import { IDBFactory, IDBKeyRange } from 'fake-indexeddb'
import { isDatabaseStored } from '../objectDatabase/isDatabaseStored'
import { openObjectDatabase } from '../objectDatabase/openObjectDatabase'
import { removeObjectDatabase } from '../objectDatabase/removeObjectDatabase'
import type { ObjectDatabasePort } from '../ports/objectDatabase'
import { createMemoryLocks } from './objectDatabaseLocks'

// Where there is no browser, its factory's companion is missing, too.
globalThis.IDBKeyRange ??= IDBKeyRange

/** A disk of its own: what was stored is there again when a database is opened anew on the same port. */
export function createMemoryObjectDatabase(): ObjectDatabasePort {
  const factory = new IDBFactory()
  const locks = createMemoryLocks()
  return {
    open: (options) => openObjectDatabase({ factory, locks, options }),
    exists: ({ name }) => isDatabaseStored({ factory, name }),
    remove: ({ name }) => removeObjectDatabase({ factory, name }),
    wipe: async () => undefined,
  }
}
