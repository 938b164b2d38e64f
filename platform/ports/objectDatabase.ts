/**
 * The embedded object database. All records but those of archives live in memory, so reads are plain calls; a write
 * transaction works on copies, may await anything inside, and reaches disk and memory as a whole or not at all.
 */
export interface ObjectDatabasePort {
  /** Fails with `inUse` while another tab has the database open; `takeOver` then takes it from that tab. */
  open<Stores extends StoreObjects<Stores>>(
    options: ObjectDatabaseOptions<Stores>,
  ): Promise<ObjectDatabase<Stores>>
  /** Whether anything is stored under the name. Makes nothing, and one that was erased is gone. */
  exists(place: DatabasePlace): Promise<boolean>
  /** Deletes it unread, also one that can't be opened; a bucket goes as a whole. */
  remove(place: DatabasePlace): Promise<void>
  /** Deletes all that the app has stored, buckets excepted, from the browser's files as well. */
  wipe(): Promise<void>
}

interface DatabasePlace {
  name: string
  /** The browser keeps it in files of its own. All databases without one are lost together when files break. */
  bucket?: string
}

export interface StoredObject {
  id: string
}

/** Store names and the objects they hold. */
export type StoreObjects<Stores> = { [Name in keyof Stores]: StoredObject }

/** Lists and dictionaries are never absent: one not given starts empty. */
export type FieldSchema =
  | { type: 'text'; optional?: boolean; default?: string }
  | { type: 'integer' | 'float'; optional?: boolean; default?: number }
  | { type: 'boolean'; optional?: boolean; default?: boolean }
  | { type: 'textList' | 'optionalTextList' | 'textDictionary' | 'integerDictionary' }

export interface StoreSchema<Stored> {
  fields: Record<string, FieldSchema>
  /** Gives the store's objects their class, so that they can carry accessors beside their fields. */
  prototype?: Stored
  /**
   * For records that pile up and are seldom looked at: they stay on disk, where only `readArchive` finds them, and
   * transactions can only add them or clear the store. Each has the time `createdAt`.
   */
  isArchive?: boolean
}

export interface ObjectDatabaseOptions<Stores> extends DatabasePlace {
  version: number
  stores: { [Name in keyof Stores]: StoreSchema<Stores[Name]> }
  /**
   * Changes the records of an older version in place. Afterwards fields and stores that the schema no longer
   * has are dropped, new ones get their defaults, and everything is checked before the disk is touched.
   */
  migrate?: (args: { fromVersion: number; stores: OldStores }) => void | Promise<void>
  takeOver?: boolean
}

export type OldStores = Record<string, Record<string, unknown>[]>

/** Lists come in the order in which their records were added, also after a restart. */
export interface ObjectReader<Stores> {
  get<Name extends keyof Stores>(args: { store: Name; id: string }): Stores[Name] | undefined
  getAll<Name extends keyof Stores>(args: { store: Name }): readonly Stores[Name][]
  getIds(args: { store: keyof Stores }): string[]
  count(args: { store: keyof Stores }): number
}

/** The objects it returns are live: what the callback changes in them is stored when it completes. */
export interface WriteTransaction<Stores> extends ObjectReader<Stores> {
  /** Fails with `duplicateId` when the id exists. */
  add<Name extends keyof Stores>(args: {
    store: Name
    record: Partial<Stores[Name]> & StoredObject
  }): Stores[Name]
  /** Tells whether there was such a record. */
  remove(args: { store: keyof Stores; id: string }): boolean
  clear(args: { store: keyof Stores }): void
}

/** Missing ids are left out. A page begins with the newest; whatever else, the first added. */
export type ArchiveSelection<Stored> = {
  ids?: readonly string[]
  page?: { limit: number; offset: number }
  isWanted?: (record: Stored) => boolean
}

/**
 * What it returns is frozen and shows the last committed state. A store's list stays the same object until the store
 * changes, so that indexes can be kept with it.
 */
export interface ObjectDatabase<Stores> extends ObjectReader<{
  [Name in keyof Stores]: Readonly<Stores[Name]>
}> {
  /** By ids, a page, or all that are wanted. */
  readArchive<Name extends keyof Stores>(
    args: { store: Name } & ArchiveSelection<Stores[Name]>,
  ): Promise<Stores[Name][]>
  countArchive(args: { store: keyof Stores }): Promise<number>
  /**
   * Write transactions run one after another, so a callback must not wait for another `write`.
   * An error of the callback reaches the caller unchanged.
   */
  write<Result>(
    callback: (transaction: WriteTransaction<Stores>) => Result | Promise<Result>,
  ): Promise<Result>
  /** Called once, when this tab can't write any more. Reads keep working. Returns the way to unsubscribe. */
  onLost(listener: (reason: DatabaseLostReason) => void): () => void
  /**
   * After `storageClosed`: opens the storage again and writes all records from memory. They are the last copy if the
   * user or the browser has erased the others; what an archive had is lost then. When it fails, it can be tried again.
   */
  storeAgain(): Promise<{ wasErased: boolean }>
  close(): void
  /** Removes everything from disk and memory and closes; a transaction still running then fails. */
  erase(): Promise<void>
}

/** What another tab took over is lost to this one for good. */
export type DatabaseLostReason = 'takenOver' | 'storageClosed'
