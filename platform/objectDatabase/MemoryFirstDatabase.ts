/*
 * Serves reads from memory and keeps the disk in step. The constructor loads the stored rows into
 * one `Table` per schema; archives get a table too, but their records are read from
 * `DatabaseStorage` on demand. Writes run one after another: the work changes a `Transaction`, the
 * collected changes are committed to disk, and only then are they applied to the tables, so a
 * failed commit leaves memory as it was. `LostSignal` and `isClosed` decide whether writing is
 * still allowed.
 */
import type {
  ArchiveSelection,
  DatabaseLostReason,
  ObjectDatabase,
  ObjectDatabaseOptions,
  StoreObjects,
  WriteTransaction,
} from '../ports/objectDatabase'
import type { DatabaseStorage, StorageChanges, StoredRow } from './DatabaseStorage'
import type { LostSignal } from './LostSignal'
import { createTakenOverError, ObjectDatabaseError } from './ObjectDatabaseError'
import { Table } from './Table'
import { Transaction } from './Transaction'

type Tables<Stores extends StoreObjects<Stores>> = { [Name in keyof Stores]?: Table<Stores[Name]> }

export class MemoryFirstDatabase<Stores extends StoreObjects<Stores>> implements ObjectDatabase<Stores> {
  private readonly tables: Tables<Stores> = {}

  private readonly version: number

  private readonly storesInMemory: string[]

  private storage: DatabaseStorage

  private readonly openStorage: () => Promise<DatabaseStorage>

  private readonly lost: LostSignal

  private readonly release: () => void

  /**
   * The end of the write queue. It never rejects, so a failed write doesn't block the next one.
   */
  private lastWrite: Promise<unknown> = Promise.resolve()

  private lastPosition: number

  private isClosed = false

  constructor({
    schemas,
    version,
    rows,
    storage,
    openStorage,
    lost,
    release,
  }: {
    schemas: ObjectDatabaseOptions<Stores>['stores']
    version: number
    rows: StoredRow[]
    storage: DatabaseStorage
    openStorage: () => Promise<DatabaseStorage>
    lost: LostSignal
    release: () => void
  }) {
    this.version = version
    this.storage = storage
    this.openStorage = openStorage
    this.lost = lost
    this.release = release
    // Relies on `rows` being sorted by position, as `claim` returns them.
    this.lastPosition = rows.at(-1)?.position ?? 0
    const byName = new Map<string, { load: (row: StoredRow) => void }>()
    for (const name in schemas) {
      const table = new Table({ name, schema: schemas[name] })
      this.tables[name] = table
      // Archives aren't entered here, so their rows, and those of stores without a schema, are
      // passed over below.
      if (!schemas[name].isArchive) byName.set(name, table)
    }
    this.storesInMemory = [...byName.keys()]
    for (const row of rows) byName.get(row.store)?.load(row)
  }

  get<Name extends keyof Stores>({
    store,
    id,
  }: {
    store: Name
    id: string
  }): Readonly<Stores[Name]> | undefined {
    return this.tableInMemory(store).get(id)
  }

  getAll<Name extends keyof Stores>({ store }: { store: Name }): readonly Readonly<Stores[Name]>[] {
    return this.tableInMemory(store).getAll()
  }

  getIds({ store }: { store: keyof Stores }): string[] {
    return this.tableInMemory(store).getIds()
  }

  count({ store }: { store: keyof Stores }): number {
    return this.tableInMemory(store).size
  }

  async readArchive<Name extends keyof Stores>({
    store,
    ids,
    page,
    isWanted = () => true,
  }: { store: Name } & ArchiveSelection<Stores[Name]>): Promise<Stores[Name][]> {
    // Held in a local so that one read stays on one storage, even if `storeAgain` swaps it
    // meanwhile.
    const { storage } = this
    const table = this.table(store)
    // `page` wins over `ids`; `isWanted` counts only when neither is given.
    const wantedIds = page ? await storage.findPage({ store: table.name, ...page }) : ids
    if (wantedIds) {
      const rows = await storage.readRows({ store: table.name, ids: wantedIds })
      return rows.map((row) => table.read(row))
    }
    const found: { position: number; record: Stores[Name] }[] = []
    await storage.visitRows(table.name, (row) => {
      const record = table.read(row)
      if (isWanted(record)) found.push({ position: row.position, record })
    })
    // `visitRows` goes by id, so the order of adding is restored here.
    return found.sort((a, b) => a.position - b.position).map(({ record }) => record)
  }

  countArchive({ store }: { store: keyof Stores }): Promise<number> {
    return this.storage.count(this.table(store).name)
  }

  write<Result>(work: (transaction: WriteTransaction<Stores>) => Result | Promise<Result>): Promise<Result> {
    // `work` must not await another `write` on the same database: that one waits for this one to
    // end, and neither would finish.
    const result = this.lastWrite.then(() => this.runWrite(work))
    this.lastWrite = result.catch(() => undefined)
    return result
  }

  onLost(listener: (reason: DatabaseLostReason) => void): () => void {
    return this.lost.listen(listener)
  }

  async storeAgain(): Promise<{ wasErased: boolean }> {
    // Before the storage is open: it may close again at once.
    this.lost.recover()
    this.ensureWritable()
    let storage: DatabaseStorage | undefined
    try {
      storage = await this.openStorage()
      const { version, storesInMemory: stores } = this
      // With no stores named, a matching version reads no records, since memory already has them.
      // The predecessor makes the claim fail if someone else has become the owner since.
      const { storedVersion } = await storage.claim({ version, stores: [], predecessor: this.storage })
      const rows: StoredRow[] = []
      for (const name in this.tables) rows.push(...(this.tables[name]?.getRows() ?? []))
      // Naming the stores limits the replacement to those in memory, so archive records on disk
      // stay.
      await storage.replace({ version, rows, stores })
      this.storage = storage
      return { wasErased: storedVersion === undefined }
    } catch (error) {
      storage?.close()
      // Takes back the `recover` above, so writes go on failing until another try succeeds.
      this.lost.report('storageClosed')
      throw error
    }
  }

  close() {
    this.isClosed = true
    this.storage.close()
    this.release()
  }

  async erase() {
    this.ensureWritable()
    // A transaction may wait for the user, so it isn't waited for: it fails when it wants to commit.
    this.isClosed = true
    try {
      await this.storage.erase()
    } catch (error) {
      // The disk still has its data and memory wasn't cleared, so the database stays usable.
      this.isClosed = false
      throw error
    }
    for (const name in this.tables) this.tables[name]?.clear()
    this.close()
  }

  private async runWrite<Result>(
    work: (transaction: WriteTransaction<Stores>) => Result | Promise<Result>,
  ): Promise<Result> {
    this.ensureWritable()
    const transaction = new Transaction<Stores>({ tableOf: (store) => this.table(store) })
    const changes: StorageChanges = { cleared: [], removed: [], rows: [], archived: [] }
    let applyToMemory: () => void
    let result: Result
    try {
      result = await work(transaction)
      applyToMemory = transaction.collect({ changes, nextPosition: () => this.nextPosition() })
    } finally {
      transaction.end()
    }
    // Checked again, as the database may have been closed, erased or lost while `work` ran.
    this.ensureWritable()
    // A transaction that changed nothing leaves the disk alone.
    if (Object.values(changes).some(({ length }) => length > 0)) {
      await this.storage.commit(changes)
      applyToMemory()
    }
    return result
  }

  /** The start doesn't read how far the archives have come, but the time is ahead of them. */
  private nextPosition(): number {
    // Positions strictly rise even if the clock stands still or goes back: after 1000, time 990
    // gives 1001 and time 5000 gives 5000.
    this.lastPosition = Math.max(this.lastPosition + 1, Date.now())
    return this.lastPosition
  }

  private ensureWritable() {
    // Comes first because a takeover also sets `lost.reason` and would otherwise be reported as a
    // mere close.
    if (this.lost.reason === 'takenOver') throw createTakenOverError()
    if (this.isClosed || this.lost.reason) throw new ObjectDatabaseError('closed', 'The database is closed.')
  }

  private tableInMemory<Name extends keyof Stores>(store: Name): Table<Stores[Name]> {
    const table = this.table(store)
    table.checkIsInMemory()
    return table
  }

  private table<Name extends keyof Stores>(store: Name): Table<Stores[Name]> {
    const table = this.tables[store]
    if (!table) throw new ObjectDatabaseError('unknownStore', `There is no store "${String(store)}"`)
    return table
  }
}
