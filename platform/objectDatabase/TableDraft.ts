/*
 * Gathers one transaction's changes to one store without touching the committed table. `get` hands
 * out editable copies and keeps them in `touched`, so that `collect` can find edits by comparing
 * each copy with its original. `collect` notes the changes for the disk and returns the steps for
 * memory, to be run once the commit has succeeded.
 */
import type { StoredObject } from '../ports/objectDatabase'
import type { StorageChanges } from './DatabaseStorage'
import { ObjectDatabaseError } from './ObjectDatabaseError'
import { checkRecord, copyRecord, freezeRecord, isSameRecord } from './records'
import type { Table } from './Table'

/** What one write transaction sees and changes of one store. */
export class TableDraft<Stored extends StoredObject> {
  private readonly table: Table<Stored>

  /** Copies handed out and records added; null stands for a removed one. */
  private readonly touched = new Map<string, Stored | null>()

  private isArchiveCleared = false

  constructor(table: Table<Stored>) {
    this.table = table
  }

  get(id: string): Stored | undefined {
    this.table.checkIsInMemory()
    const draft = this.touched.get(id)
    // Null means removed in this transaction, so the committed record must not show through;
    // undefined means untouched.
    if (draft !== undefined) return draft ?? undefined
    const committed = this.table.get(id)
    if (!committed) return undefined
    const copy = copyRecord({ schema: this.table.schema, source: committed })
    // Kept so that a second `get` gives the same copy and `collect` sees the edits made on it.
    this.touched.set(id, copy)
    return copy
  }

  getIds(): string[] {
    this.table.checkIsInMemory()
    const kept = this.table.getIds().filter((id) => this.touched.get(id) !== null)
    // An id that was removed and added again is still in the table, so it counts as kept and isn't
    // listed twice.
    const added = [...this.touched].filter(([id, draft]) => draft && !this.table.get(id))
    return [...kept, ...added.map(([id]) => id)]
  }

  getAll(): Stored[] {
    return this.getIds().flatMap((id) => this.get(id) ?? [])
  }

  add(record: StoredObject): Stored {
    const { name, schema } = this.table
    const draft = checkRecord({ store: name, schema, source: record })
    const current = this.touched.get(draft.id)
    // A removed id (null) may be used again. For an archive the table is empty, so an id that
    // exists on disk is noticed only by the commit.
    if (current || (current === undefined && this.table.get(draft.id))) {
      throw new ObjectDatabaseError(
        'duplicateId',
        `${name}: a record with the id "${draft.id}" exists already`,
      )
    }
    this.touched.set(draft.id, draft)
    return draft
  }

  remove(id: string): boolean {
    // Goes through `get`, which throws for an archive: its records can only be cleared together.
    if (!this.get(id)) return false
    this.touched.set(id, null)
    return true
  }

  clear() {
    if (this.table.schema.isArchive) {
      // Drops what was added before the clear; what is added afterwards survives, since the disk
      // clears first.
      this.touched.clear()
      this.isArchiveCleared = true
    } else for (const id of this.getIds()) this.remove(id)
  }

  /** Checks what changed, notes it for the disk and returns how to bring it into memory afterwards. */
  collect({ changes, nextPosition }: { changes: StorageChanges; nextPosition: () => number }): () => void {
    const { name, schema } = this.table
    const steps: (() => void)[] = []
    if (this.isArchiveCleared) changes.cleared.push(name)
    for (const [id, draft] of this.touched) {
      const committed = this.table.get(id)
      if (!draft) {
        // Added and removed within this transaction, so neither disk nor memory ever had it.
        if (!committed) continue
        changes.removed.push({ store: name, id })
        steps.push(() => this.table.remove(id))
      } else if (!committed || !isSameRecord(committed, draft)) {
        // Checked again, since the draft could be edited after it was handed out.
        const record = freezeRecord(checkRecord({ store: name, schema, source: draft }))
        if (record.id !== id) throw new ObjectDatabaseError('invalidRecord', `${name}: an id can't change`)
        // An edited record keeps its position, also when it was removed and added again; only a
        // new id takes the next one.
        const position = this.table.positionOf(id) ?? nextPosition()
        const row = { store: name, position, record }
        if (schema.isArchive) {
          changes.archived.push(row)
          continue
        }
        changes.rows.push(row)
        steps.push(() => this.table.put(row))
      }
    }
    return () => steps.forEach((step) => step())
  }

  /** A late change would be lost without a word; on a frozen object it throws. */
  end() {
    for (const draft of this.touched.values()) if (draft) Object.freeze(draft)
  }
}
