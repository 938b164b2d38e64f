import { endKeptPages } from '../common/endKeptPages'
import type { StoredObject } from '../ports/objectDatabase'
import { createTakenOverError, ObjectDatabaseError } from './ObjectDatabaseError'

export interface StoredRow {
  store: string
  position: number
  record: StoredObject & { createdAt?: number }
}

export interface StorageChanges {
  /** Archives whose records all go, before any is added. */
  cleared: string[]
  removed: { store: string; id: string }[]
  rows: StoredRow[]
  /** For archives, of which only the disk knows whether an id exists. */
  archived: StoredRow[]
}

const RECORDS = 'records'
const SETTINGS = 'settings'

/** Of a store, or what comes behind one of its records. */
const rangeOf = (store: string, lastId?: string) =>
  IDBKeyRange.bound(lastId === undefined ? [store] : [store, lastId], [store, []], true)

/** Where an archive's records are listed by their time, so that the newest are found without reading the others. */
const timesOf = (store: string) => `${store}.times`

function listByTime(records: IDBObjectStore, { store, position, record: { id, createdAt = 0 } }: StoredRow) {
  const list = timesOf(store)
  const row: StoredRow = { store: list, position, record: { id } }
  records.put(row, [list, createdAt, position, id])
}

function storageError(
  cause: unknown,
  failure = 'The change could not be stored. Nothing was changed.',
): ObjectDatabaseError {
  if (cause instanceof ObjectDatabaseError) return cause
  if (cause instanceof Error && cause.name === 'ConstraintError') {
    return new ObjectDatabaseError('duplicateId', 'A record with this id exists already', { cause })
  }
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

  static async open({
    factory,
    name,
    onClosed,
  }: {
    factory: IDBFactory
    name: string
    onClosed: () => void
  }): Promise<DatabaseStorage> {
    await endKeptPages(name)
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
   * Makes this storage the owner and reads the stores in one step, so that no other owner's write falls between. Those
   * of another version are read whole, archives too. Who only replaces a closed `predecessor` leaves to others what
   * they own by now.
   */
  async claim({
    version,
    stores,
    predecessor,
  }: {
    version: number
    stores: string[]
    predecessor?: DatabaseStorage
  }): Promise<{ storedVersion?: number; rows: StoredRow[] }> {
    let storedVersion: number | undefined
    let found: IDBRequest<StoredRow[]>[] = []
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
            const ranges = storedVersion === version ? stores.map((store) => rangeOf(store)) : [undefined]
            found = ranges.map((range) => records.getAll(range))
          })
        })
      },
    })
    const rows = found.flatMap(({ result }) => result)
    return { storedVersion, rows: rows.sort((a, b) => a.position - b.position) }
  }

  count(store: string): Promise<number> {
    return this.read((records) => records.count(rangeOf(store)))
  }

  /** Missing ones are left out. */
  async readRows({ store, ids }: { store: string; ids: readonly string[] }): Promise<StoredRow[]> {
    const rows = await Promise.all(
      ids.map((id) => this.read<StoredRow | undefined>((records) => records.get([store, id]))),
    )
    return rows.filter((row) => row !== undefined)
  }

  /** Step by step, since all of them at once could fill the memory. */
  async visitRows(store: string, visit: (row: StoredRow) => void): Promise<void> {
    let rows: StoredRow[] = []
    do {
      const range = rangeOf(store, rows.at(-1)?.record.id)
      rows = await this.read((records) => records.getAll(range, 100))
      rows.forEach(visit)
    } while (rows.length > 0)
  }

  /** Gives the ids of an archive's records, the newest first. */
  async findPage({
    store,
    offset,
    limit,
  }: {
    store: string
    offset: number
    limit: number
  }): Promise<string[]> {
    const readTimes = () => this.read<StoredRow[]>((records) => records.getAll(rangeOf(timesOf(store))))
    let oldestFirst = await readTimes()
    if (oldestFirst.length !== (await this.count(store))) {
      await this.listAllByTime(store)
      oldestFirst = await readTimes()
    }
    const page = oldestFirst.toReversed().slice(offset, offset + limit)
    return page.map(({ record }) => record.id)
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

  commit({ cleared, removed, rows, archived }: StorageChanges): Promise<void> {
    return this.write(({ records }) => {
      for (const store of cleared) {
        records.delete(rangeOf(store))
        records.delete(rangeOf(timesOf(store)))
      }
      for (const { store, id } of removed) records.delete([store, id])
      for (const row of rows) records.put(row, [row.store, row.record.id])
      for (const row of archived) {
        records.add(row, [row.store, row.record.id])
        listByTime(records, row)
      }
    })
  }

  /** All records, or those of some stores. */
  replace({
    version,
    rows,
    stores,
  }: {
    version: number
    rows: StoredRow[]
    stores?: string[]
  }): Promise<void> {
    return this.write(({ records, settings }) => {
      if (stores) for (const store of stores) records.delete(rangeOf(store))
      else records.clear()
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

  /** Earlier versions didn't. What is added or cleared meanwhile makes the next reader do it again. */
  private async listAllByTime(store: string): Promise<void> {
    const rows: StoredRow[] = []
    await this.visitRows(store, ({ position, record: { id, createdAt } }) =>
      rows.push({ store, position, record: { id, createdAt } }),
    )
    await this.write(({ records }) => {
      records.delete(rangeOf(timesOf(store)))
      for (const row of rows) listByTime(records, row)
    })
  }

  private read<Result>(ask: (records: IDBObjectStore) => IDBRequest<Result>): Promise<Result> {
    return new Promise((resolve, reject) => {
      const transaction = this.begin([RECORDS], 'readonly')
      const request = ask(transaction.objectStore(RECORDS))
      transaction.oncomplete = () => resolve(request.result)
      transaction.onabort = () => reject(storageError(transaction.error, 'The records could not be read.'))
    })
  }

  private begin(...args: Parameters<IDBDatabase['transaction']>): IDBTransaction {
    try {
      return this.connection.transaction(...args)
    } catch (cause) {
      throw new ObjectDatabaseError('closed', 'The database is closed.', { cause })
    }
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
      const transaction = this.begin([RECORDS, SETTINGS], 'readwrite', { durability })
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
