import type { StoredObject, StoreSchema } from '../ports/objectDatabase'
import { copyRecord, freezeRecord } from './records'
import type { StoredRow } from './DatabaseStorage'

/** The committed records of one store, in the order in which they were added. */
export class Table<Stored extends StoredObject> {
  readonly name: string

  readonly schema: StoreSchema<Stored>

  private readonly entries = new Map<string, { position: number; record: Stored }>()

  constructor({ name, schema }: { name: string; schema: StoreSchema<Stored> }) {
    this.name = name
    this.schema = schema
  }

  load(row: StoredRow) {
    const record = freezeRecord(copyRecord({ schema: this.schema, source: row.record }))
    this.entries.set(record.id, { position: row.position, record })
  }

  put({ position, record }: { position: number; record: Stored }) {
    this.entries.set(record.id, { position, record })
  }

  remove(id: string) {
    this.entries.delete(id)
  }

  clear() {
    this.entries.clear()
  }

  get(id: string): Stored | undefined {
    return this.entries.get(id)?.record
  }

  positionOf(id: string): number | undefined {
    return this.entries.get(id)?.position
  }

  getAll(): Stored[] {
    return Array.from(this.entries.values(), ({ record }) => record)
  }

  getIds(): string[] {
    return [...this.entries.keys()]
  }

  get size(): number {
    return this.entries.size
  }
}
