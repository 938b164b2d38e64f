/*
 * Wraps the browser's deletion request in a promise. Removing a name that doesn't exist succeeds
 * too, as IndexedDB treats it as done.
 */
import { ObjectDatabaseError } from './ObjectDatabaseError'

export const removeObjectDatabase = ({
  factory,
  name,
}: {
  factory: IDBFactory
  name: string
}): Promise<void> =>
  new Promise((resolve, reject) => {
    const request = factory.deleteDatabase(name)
    request.onsuccess = () => resolve()
    request.onerror = () =>
      reject(
        new ObjectDatabaseError('storageFailed', 'The database could not be removed.', {
          cause: request.error,
        }),
      )
  })
