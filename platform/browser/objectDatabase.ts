import { openObjectDatabase } from '../objectDatabase/openObjectDatabase'
import type { ObjectDatabasePort } from '../ports/objectDatabase'

export const objectDatabase: ObjectDatabasePort = {
  open: (options) => openObjectDatabase({ factory: indexedDB, locks: navigator.locks, options }),
}
