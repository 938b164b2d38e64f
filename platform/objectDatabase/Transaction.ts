/*
 * Gives a write callback its own view of the stores and gathers what it changed. Each access goes
 * through `draft`, which makes a `TableDraft` on the first use of a store and keeps it, so later
 * calls work on the same draft. `collect` has to come before `end`, because `draft` throws once
 * the transaction is over.
 */
import type { StoredObject, StoreObjects, WriteTransaction } from '../ports/objectDatabase'
import type { StorageChanges } from './DatabaseStorage'
import { ObjectDatabaseError } from './ObjectDatabaseError'
import type { Table } from './Table'
import { TableDraft } from './TableDraft'

export class Transaction<Stores extends StoreObjects<Stores>> implements WriteTransaction<Stores> {
  private readonly tableOf: <Name extends keyof Stores>(store: Name) => Table<Stores[Name]>

  private readonly drafts: { [Name in keyof Stores]?: TableDraft<Stores[Name]> } = {}

  private isOver = false

  constructor({ tableOf }: { tableOf: <Name extends keyof Stores>(store: Name) => Table<Stores[Name]> }) {
    this.tableOf = tableOf
  }

  get<Name extends keyof Stores>({ store, id }: { store: Name; id: string }): Stores[Name] | undefined {
    return this.draft(store).get(id)
  }

  getAll<Name extends keyof Stores>({ store }: { store: Name }): Stores[Name][] {
    return this.draft(store).getAll()
  }

  getIds({ store }: { store: keyof Stores }): string[] {
    return this.draft(store).getIds()
  }

  count({ store }: { store: keyof Stores }): number {
    return this.getIds({ store }).length
  }

  add<Name extends keyof Stores>({
    store,
    record,
  }: {
    store: Name
    record: Partial<Stores[Name]> & StoredObject
  }): Stores[Name] {
    return this.draft(store).add(record)
  }

  remove({ store, id }: { store: keyof Stores; id: string }): boolean {
    return this.draft(store).remove(id)
  }

  clear({ store }: { store: keyof Stores }) {
    this.draft(store).clear()
  }

  /**
   * Asks the draft of each touched store for its changes now, and returns one function that runs
   * the steps those drafts gave back, so the caller decides when they happen. A store that was
   * never used has no draft and adds nothing.
   */
  collect(args: { changes: StorageChanges; nextPosition: () => number }): () => void {
    const steps: (() => void)[] = []
    for (const store in this.drafts) steps.push(this.draft(store).collect(args))
    return () => steps.forEach((step) => step())
  }

  end() {
    // The drafts end before the flag is set, as `draft` would throw after it.
    for (const store in this.drafts) this.draft(store).end()
    this.isOver = true
  }

  private draft<Name extends keyof Stores>(store: Name): TableDraft<Stores[Name]> {
    if (this.isOver) {
      throw new ObjectDatabaseError(
        'transactionOver',
        'This transaction has ended. Await all work inside its callback.',
      )
    }
    const existing = this.drafts[store]
    if (existing) return existing
    const draft = new TableDraft(this.tableOf(store))
    this.drafts[store] = draft
    return draft
  }
}
