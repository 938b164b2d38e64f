import type { StoredObject } from '../ports/objectDatabase'
import { createTakenOverError, ObjectDatabaseError } from './ObjectDatabaseError'

export interface StoredRow {
  store: string
  position: number
  record: StoredObject
}

export interface StorageChanges {
  rows: StoredRow[]
  removed: { store: string; id: string }[]
}

const RECORDS = 'records'
const SETTINGS = 'settings'

function storageError(
  cause: unknown,
  failure = 'The change could not be stored. Nothing was changed.',
): ObjectDatabaseError {
  if (cause instanceof ObjectDatabaseError) return cause
  const isFull = cause instanceof Error && cause.name === 'QuotaExceededError'
  return isFull
    ? new ObjectDatabaseError('storageFull', 'There is no space left to store this. Nothing was changed.', {
        cause,
      })
    : new ObjectDatabaseError('storageFailed', failure, { cause })
}

/**
 * The disk side: one native store for the records of all stores, since adding a native store would need a
 * native upgrade, which can't wait for a migration that encrypts.
 */
export class DatabaseStorage {
  private readonly connection: IDBDatabase

  /** Written at opening; whoever finds another one in its place no longer owns the database. */
  private readonly owner = crypto.randomUUID()

  private constructor(connection: IDBDatabase) {
    this.connection = connection
  }

  static open({
    factory,
    name,
    onClosed,
  }: {
    factory: IDBFactory
    name: string
    onClosed: () => void
  }): Promise<DatabaseStorage> {
    return new Promise((resolve, reject) => {
      const request = factory.open(name, 1)
      request.onupgradeneeded = () => {
        request.result.createObjectStore(RECORDS)
        request.result.createObjectStore(SETTINGS)
      }
      request.onerror = () =>
        // A full disk also keeps an intact database from being opened.
        reject(storageError(request.error, 'The database could not be opened.'))
      request.onsuccess = () => {
        const connection = request.result
        connection.onclose = onClosed
        connection.onversionchange = () => {
          connection.close()
          onClosed()
        }
        resolve(new DatabaseStorage(connection))
      }
    })
  }

  /**
   * Makes this storage the owner and reads everything in one step, so that no other owner's write falls between. Who
   * only replaces a closed `predecessor` leaves to others what they own by now.
   */
  async claim({
    version,
    predecessor,
  }: {
    version: number
    predecessor?: DatabaseStorage
  }): Promise<{ storedVersion?: number; rows: StoredRow[] }> {
    let storedVersion: number | undefined
    let rows: StoredRow[] = []
    await this.run({
      durability: 'relaxed',
      work: ({ records, settings, attempt }) => {
        const versionRequest: IDBRequest<number | undefined> = settings.get('version')
        versionRequest.onsuccess = attempt(() => {
          storedVersion = versionRequest.result
          if (storedVersion !== undefined && storedVersion > version) {
            throw new ObjectDatabaseError(
              'newerVersion',
              `The stored data has version ${storedVersion}, this app knows only ${version}. Update the app.`,
            )
          }
          const ownerRequest: IDBRequest<string | undefined> = settings.get('owner')
          ownerRequest.onsuccess = attempt(() => {
            const owner = ownerRequest.result
            if (predecessor && owner !== undefined && owner !== predecessor.owner)
              throw createTakenOverError()
            settings.put(this.owner, 'owner')
            const rowsRequest: IDBRequest<StoredRow[]> = records.getAll()
            rowsRequest.onsuccess = () => {
              rows = rowsRequest.result
            }
          })
        })
      },
    })
    return { storedVersion, rows: rows.sort((a, b) => a.position - b.position) }
  }

  /** None where nothing was ever stored, or all was erased. */
  async readVersion(): Promise<number | undefined> {
    let version: number | undefined
    await this.run({
      durability: 'relaxed',
      work: ({ settings }) => {
        const request: IDBRequest<number | undefined> = settings.get('version')
        request.onsuccess = () => {
          version = request.result
        }
      },
    })
    return version
  }

  commit({ rows, removed }: StorageChanges): Promise<void> {
    return this.write(({ records }) => {
      for (const { store, id } of removed) records.delete([store, id])
      for (const row of rows) records.put(row, [row.store, row.record.id])
    })
  }

  replaceAll({ version, rows }: { version: number; rows: StoredRow[] }): Promise<void> {
    return this.write(({ records, settings }) => {
      records.clear()
      for (const row of rows) records.put(row, [row.store, row.record.id])
      settings.put(version, 'version')
    })
  }

  erase(): Promise<void> {
    return this.write(({ records, settings }) => {
      records.clear()
      settings.clear()
    })
  }

  close() {
    this.connection.close()
  }

  private write(
    change: (stores: { records: IDBObjectStore; settings: IDBObjectStore }) => void,
  ): Promise<void> {
    return this.run({
      durability: 'strict',
      work: ({ records, settings, attempt }) => {
        const ownerRequest: IDBRequest<string | undefined> = settings.get('owner')
        ownerRequest.onsuccess = attempt(() => {
          if (ownerRequest.result !== this.owner) throw createTakenOverError()
          change({ records, settings })
        })
      },
    })
  }

  /** `attempt` makes a throwing request handler abort the whole transaction. */
  private run({
    durability,
    work,
  }: {
    durability: IDBTransactionDurability
    work: (args: {
      records: IDBObjectStore
      settings: IDBObjectStore
      attempt: (step: () => void) => () => void
    }) => void
  }): Promise<void> {
    return new Promise((resolve, reject) => {
      let transaction: IDBTransaction
      try {
        transaction = this.connection.transaction([RECORDS, SETTINGS], 'readwrite', { durability })
      } catch (cause) {
        reject(new ObjectDatabaseError('closed', 'The database is closed.', { cause }))
        return
      }
      let failure: unknown
      transaction.oncomplete = () => resolve()
      transaction.onabort = () => reject(storageError(failure ?? transaction.error))
      const attempt = (step: () => void) => () => {
        try {
          step()
        } catch (error) {
          failure = error
          transaction.abort()
        }
      }
      work({
        records: transaction.objectStore(RECORDS),
        settings: transaction.objectStore(SETTINGS),
        attempt,
      })
    })
  }
}
