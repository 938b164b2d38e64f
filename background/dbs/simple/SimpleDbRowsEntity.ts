import { Semaphore } from '@shared/helpers/Semaphore'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { SimpleDbEntityName } from './entityNames'
import { entityStores } from './entityStores'
import type { RowStorage } from './entityStores'

/** Lists the marked rows, and says that what earlier versions kept in one text has been taken apart. */
type Head = { marked: string[] }

/**
 * Keeps a row for each account, or whatever else the key stands for, under a name of its own: what one of them reads
 * and writes doesn't grow with the others.
 */
export abstract class SimpleDbRowsEntity<Row extends object> {
  abstract readonly entityName: SimpleDbEntityName
  readonly appStorage: RowStorage
  private readonly changes = new Semaphore()
  private splitting: Promise<void> | undefined

  constructor({ appStorage } = entityStores) {
    this.appStorage = appStorage
  }

  get entityKey(): string {
    return `simple_db_v5:${this.entityName}`
  }

  /** Missing rows are left out. */
  async getRows(keys: readonly string[]): Promise<Map<string, Row>> {
    await this.ensureSplit()
    return this.readRows(keys)
  }

  async getRow(key: string): Promise<Row | undefined> {
    return (await this.getRows([key])).get(key)
  }

  async getAllRows(): Promise<Map<string, Row>> {
    await this.ensureSplit()
    return this.readRows(await this.readAllKeys())
  }

  /** Those for which `isMarked` held when they were written. */
  async getMarkedRows(): Promise<Map<string, Row>> {
    await this.ensureSplit()
    return this.readRows((await this.readHead())?.marked ?? [])
  }

  /**
   * All changes are stored, or none. They run one after another, and each sees what the one before it stored. A row
   * for which `change` gives nothing stays as it is.
   */
  async changeRows(keys: readonly string[], change: (row: Row | undefined, key: string) => Row | undefined) {
    await this.ensureSplit()
    await this.changes.runExclusive(async () => {
      const uniqueKeys = [...new Set(keys)]
      const rows = await this.readRows(uniqueKeys)
      const changed = uniqueKeys.flatMap((key) => {
        const row = change(rows.get(key), key)
        return row ? [[key, row] as const] : []
      })
      if (changed.length > 0) await this.writeRows(changed)
    })
  }

  async changeRow(key: string, change: (row: Row | undefined) => Row | undefined): Promise<void> {
    await this.changeRows([key], change)
  }

  async removeRows(keys: readonly string[]): Promise<void> {
    await this.ensureSplit()
    await this.changes.runExclusive(async () => {
      const marked = (await this.readHead())?.marked ?? []
      const left = marked.filter((key) => !keys.includes(key))
      // First the list: a row that it still names, but isn't there, would do no harm either.
      await this.appStorage.setItem(this.entityKey, JSON.stringify({ marked: left } satisfies Head))
      await this.appStorage.multiRemove(keys.map((key) => this.nameOf(key)))
    })
  }

  async clearRawData(): Promise<void> {
    await this.ensureSplit()
    await this.removeRows(await this.readAllKeys())
  }

  /** What an earlier version kept in one text, by row. */
  protected abstract splitStoredValue(value: Record<string, unknown>): Record<string, Row>

  /** Rows that have to be found without knowing their keys. */
  protected isMarked(_row: Row): boolean {
    return false
  }

  private nameOf(key: string): string {
    return `${this.entityKey}:${key}`
  }

  private async readAllKeys(): Promise<string[]> {
    const start = this.nameOf('')
    const names = await this.appStorage.getAllKeys()
    return names.filter((name) => name.startsWith(start)).map((name) => name.slice(start.length))
  }

  private async readRows(keys: readonly string[]): Promise<Map<string, Row>> {
    if (keys.length === 0) return new Map()
    const stored = await this.appStorage.multiGet(keys.map((key) => this.nameOf(key)))
    return new Map(
      stored.flatMap(([, text], index) => {
        const row = this.parse(text)
        return row ? [[keys[index] ?? '', row as Row] as const] : []
      }),
    )
  }

  private async readHead(): Promise<Head | undefined> {
    const head = this.parse(await this.appStorage.getItem(this.entityKey))
    return Array.isArray(head?.marked) ? { marked: head.marked.map(String) } : undefined
  }

  private async writeRows(rows: (readonly [key: string, row: Row])[]): Promise<void> {
    const marked = new Set((await this.readHead())?.marked)
    const before = [...marked].join('\n')
    for (const [key, row] of rows) {
      if (this.isMarked(row)) marked.add(key)
      else marked.delete(key)
    }
    const texts = rows.map(([key, row]) => [this.nameOf(key), JSON.stringify(row)] as const)
    const head = [this.entityKey, JSON.stringify({ marked: [...marked] } satisfies Head)] as const
    await this.appStorage.multiSet([...marked].join('\n') === before ? texts : [...texts, head])
  }

  /** Once for each start; what fails is tried again. */
  private ensureSplit(): Promise<void> {
    this.splitting ??= this.changes
      .runExclusive(() => this.split())
      .catch((error: unknown) => {
        this.splitting = undefined
        throw error
      })
    return this.splitting
  }

  private async split(): Promise<void> {
    const value = this.parse(await this.appStorage.getItem(this.entityKey))
    if (!value || Array.isArray(value.marked)) return
    const rows = Object.entries(this.splitStoredValue(value))
    const marked = rows.filter(([, row]) => this.isMarked(row)).map(([key]) => key)
    await this.appStorage.multiSet([
      ...rows.map(([key, row]) => [this.nameOf(key), JSON.stringify(row)] as const),
      [this.entityKey, JSON.stringify({ marked } satisfies Head)],
    ])
  }

  private parse(text: string | null): Record<string, unknown> | undefined {
    if (text === null) return undefined
    try {
      const value: unknown = JSON.parse(text)
      if (isPlainObject(value)) return value
    } catch {
      // Reported below, as a value of the wrong form is.
    }
    defaultLogger.app.error.log(`Stored value is broken: ${this.entityName}`)
    return undefined
  }
}
