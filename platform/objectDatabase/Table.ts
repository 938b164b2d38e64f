/*
 * Holds one store's committed records in a Map by id. Rows from disk come in through `load`, which
 * copies and freezes them; committed changes come through `put` and `remove`. An archive's table
 * stays empty and serves for its name, its schema and `read`.
 */
import type { StoredObject, StoreSchema } from '../ports/objectDatabase'
import { ObjectDatabaseError } from './ObjectDatabaseError'
import { copyRecord, freezeRecord } from './records'
import type { StoredRow } from './DatabaseStorage'

/** The committed records of one store, in the order in which they were added. */
export class Table<Stored extends StoredObject> {
  readonly name: string

  readonly schema: StoreSchema<Stored>

  private readonly entries = new Map<string, { position: number; record: Stored }>()

  /**
   * Built by `getAll` on demand. Whatever changes `entries` must reset it; until then callers get
   * the same frozen array.
   */
  private list?: readonly Stored[]

  constructor({ name, schema }: { name: string; schema: StoreSchema<Stored> }) {
    this.name = name
    this.schema = schema
  }

  load(row: StoredRow) {
    this.put({ position: row.position, record: freezeRecord(this.read(row)) })
  }

  read({ record }: StoredRow): Stored {
    return copyRecord({ schema: this.schema, source: record })
  }

  checkIsInMemory() {
    if (!this.schema.isArchive) return
    throw new ObjectDatabaseError('unknownStore', `${this.name} is an archive: its records stay on disk`)
  }

  put({ position, record }: { position: number; record: Stored }) {
    // Setting an id that is present keeps its place in the Map, so an update doesn't move the
    // record, while a new id goes last.
    this.entries.set(record.id, { position, record })
    this.list = undefined
  }

  remove(id: string) {
    this.entries.delete(id)
    this.list = undefined
  }

  clear() {
    this.entries.clear()
    this.list = undefined
  }

  get(id: string): Stored | undefined {
    return this.entries.get(id)?.record
  }

  positionOf(id: string): number | undefined {
    return this.entries.get(id)?.position
  }

  getAll(): readonly Stored[] {
    this.list ??= Object.freeze(Array.from(this.entries.values(), ({ record }) => record))
    return this.list
  }

  getIds(): string[] {
    return [...this.entries.keys()]
  }

  getRows(): StoredRow[] {
    return [...this.entries.values()].map((entry) => ({ store: this.name, ...entry }))
  }

  get size(): number {
    return this.entries.size
  }
}
