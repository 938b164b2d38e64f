import { Semaphore } from '@shared/helpers/Semaphore'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { splitIntoChunks } from '@shared/helpers/splitIntoChunks'
import { wait } from '@shared/helpers/timingHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { SimpleDbEntityName } from './entityNames'
import { entityStores } from './entityStores'
import type { RowStorage } from './entityStores'

/** Lists the marked rows, and says that what earlier versions kept in one text has been taken apart. */
type Head = { marked: string[] }

type Pair = readonly [name: string, text: string]

/**
 * Keeps a row for each account, or whatever else the key stands for, under a name of its own: what one of them reads
 * and writes doesn't grow with the others.
 */
export abstract class SimpleDbRowsEntity<Row extends object, Excerpt extends object = object> {
  abstract readonly entityName: SimpleDbEntityName
  readonly appStorage: RowStorage
  private readonly changes = new Semaphore()
  private splitting: Promise<void> | undefined
  private readonly excerpts = new Map<string, Excerpt>()
  /** Stored ones that still have to be read, by key. */
  private readonly excerptTexts = new Map<string, string>()
  private readingExcerpts: Promise<void> | undefined

  constructor({ appStorage }: { appStorage: RowStorage } = entityStores) {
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
    return this.readRows(await this.getAllKeys())
  }

  async getAllKeys(): Promise<string[]> {
    await this.ensureSplit()
    return this.readAllKeys()
  }

  /** Those for which `isMarked` held when they were written. */
  async getMarkedRows(): Promise<Map<string, Row>> {
    await this.ensureSplit()
    return this.readRows(await this.readMarked())
  }

  /** What `excerpt` says of each row. Read once for each start. */
  protected async getExcerpts(): Promise<ReadonlyMap<string, Excerpt>> {
    await this.ensureSplit()
    this.readingExcerpts ??= this.readExcerpts().catch((error: unknown) => {
      this.readingExcerpts = undefined
      throw error
    })
    await this.readingExcerpts
    return this.excerpts
  }

  /**
   * All changes are stored, or none. They run one after another, and each sees what the one before it stored. A row
   * for which `change` gives nothing stays as it is, and what is the same isn't written again.
   */
  async changeRows(keys: readonly string[], change: (row: Row | undefined, key: string) => Row | undefined) {
    await this.ensureSplit()
    await this.changes.runExclusive(async () => {
      const texts = await this.readTexts([...new Set(keys)])
      const marked = new Set(await this.readMarked())
      let isListChanged = false
      const pairs: Pair[] = []
      const excerpts = new Map<string, Excerpt>()
      for (const [key, stored] of texts) {
        const row = change(this.parseRow(stored), key)
        const text = row && JSON.stringify(row)
        if (!text || text === stored) continue
        pairs.push([this.nameOf(key), text])
        const excerpt = this.excerpt?.(row)
        if (excerpt) {
          excerpts.set(key, excerpt)
          pairs.push(this.buildExcerpt(key, excerpt))
        }
        const isMarked = this.isMarked(row)
        if (isMarked === marked.has(key)) continue
        isListChanged = true
        if (isMarked) marked.add(key)
        else marked.delete(key)
      }
      if (isListChanged) pairs.push(this.buildHead([...marked]))
      if (pairs.length > 0) await this.appStorage.multiSet(pairs)
      for (const [key, excerpt] of excerpts) this.setExcerpt(key, excerpt)
    })
  }

  async changeRow(key: string, change: (row: Row | undefined) => Row | undefined): Promise<void> {
    await this.changeRows([key], change)
  }

  async removeRows(keys: readonly string[]): Promise<void> {
    if (keys.length === 0) return
    await this.ensureSplit()
    await this.changes.runExclusive(async () => {
      // Accounts are removed on hundreds of networks, and have rows on few: to delete nothing takes as long.
      const stored = new Set(keys.length > 1 ? await this.readAllKeys() : keys)
      const removed = keys.filter((key) => stored.has(key))
      // Rows first: after a stop the list may name what is gone, but has to name all that is there.
      if (removed.length > 0) await this.appStorage.multiRemove(this.listNames(removed))
      for (const key of removed) this.setExcerpt(key, undefined)
      const marked = await this.readMarked()
      const left = marked.filter((key) => !keys.includes(key))
      if (left.length < marked.length) await this.appStorage.setItem(...this.buildHead(left))
    })
  }

  /** Takes nothing apart before: a full disk would refuse that. */
  async clearRawData(): Promise<void> {
    await this.changes.runExclusive(async () => {
      const keys = await this.readAllKeys()
      await this.appStorage.multiRemove([this.entityKey, ...this.listNames(keys)])
      this.excerpts.clear()
      this.excerptTexts.clear()
    })
  }

  /** What an earlier version kept in one text, by row. */
  protected abstract splitStoredValue(value: Record<string, unknown>): Record<string, Row>

  /** Rows that have to be found without knowing their keys. */
  protected isMarked(_row: Row): boolean {
    return false
  }

  /** The little that is asked of many rows at once. It is stored beside the row, and changes and goes with it. */
  protected excerpt?(row: Row): Excerpt

  private nameOf(key: string): string {
    return `${this.entityKey}:${key}`
  }

  private nameExcerptOf(key: string): string {
    return `${this.entityKey}.excerpts:${key}`
  }

  private listNames(keys: readonly string[]): string[] {
    const names = keys.map((key) => this.nameOf(key))
    return this.excerpt ? [...names, ...keys.map((key) => this.nameExcerptOf(key))] : names
  }

  private buildExcerpt(key: string, excerpt: Excerpt): Pair {
    return [this.nameExcerptOf(key), JSON.stringify(excerpt)]
  }

  private setExcerpt(key: string, excerpt: Excerpt | undefined): void {
    this.excerptTexts.delete(key)
    if (excerpt) this.excerpts.set(key, excerpt)
    else this.excerpts.delete(key)
  }

  private async readExcerpts(): Promise<void> {
    await this.changes.runExclusive(async () => {
      const start = this.nameExcerptOf('')
      for (const [name, text] of await this.appStorage.getAllItems(start)) {
        this.excerptTexts.set(name.slice(start.length), text)
      }
    })
    // Thousands of them take seconds on a phone, in which the screens would stand still.
    for (const keys of splitIntoChunks({ items: [...this.excerptTexts.keys()], size: 100 })) {
      for (const key of keys) {
        const text = this.excerptTexts.get(key)
        // A change that came meanwhile knows better.
        if (text !== undefined) this.setExcerpt(key, this.parse(text) as Excerpt | undefined)
      }
      await wait(0)
    }
    // Earlier versions stored none. Payments wait for none but a few of the rows.
    const missing = (await this.readAllKeys()).filter((key) => !this.excerpts.has(key))
    for (const keys of splitIntoChunks({ items: missing, size: 20 })) {
      await this.changes.runExclusive(() => this.addExcerpts(keys))
      await wait(0)
    }
  }

  private async addExcerpts(keys: readonly string[]): Promise<void> {
    const pairs: Pair[] = []
    for (const [key, row] of await this.readRows(keys)) {
      const excerpt = this.excerpt?.(row)
      if (!excerpt) continue
      this.excerpts.set(key, excerpt)
      pairs.push(this.buildExcerpt(key, excerpt))
    }
    // On a full disk, each start makes them anew.
    await this.appStorage.multiSet(pairs).catch(() => undefined)
  }

  private buildHead(marked: string[]): Pair {
    return [this.entityKey, JSON.stringify({ marked } satisfies Head)]
  }

  private async readMarked(): Promise<string[]> {
    const head = this.parse(await this.appStorage.getItem(this.entityKey))
    return Array.isArray(head?.marked) ? head.marked.map(String) : []
  }

  private async readAllKeys(): Promise<string[]> {
    const start = this.nameOf('')
    return (await this.appStorage.getAllKeys(start)).map((name) => name.slice(start.length))
  }

  private async readTexts(keys: readonly string[]): Promise<[key: string, text: string | null][]> {
    if (keys.length === 0) return []
    const stored = await this.appStorage.multiGet(keys.map((key) => this.nameOf(key)))
    return stored.map(([name, text]) => [name.slice(this.nameOf('').length), text])
  }

  private async readRows(keys: readonly string[]): Promise<Map<string, Row>> {
    const rows = new Map<string, Row>()
    for (const [key, text] of await this.readTexts(keys)) {
      const row = this.parseRow(text)
      if (row) rows.set(key, row)
    }
    return rows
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

  /** One write: after a stop there is the old text or all rows, never a part of them. */
  private async split(): Promise<void> {
    const value = this.parse(await this.appStorage.getItem(this.entityKey))
    if (!value || Array.isArray(value.marked)) return
    const rows = Object.entries(this.splitStoredValue(value))
    const marked = rows.filter(([, row]) => this.isMarked(row)).map(([key]) => key)
    await this.appStorage.multiSet([
      ...rows.map(([key, row]): Pair => [this.nameOf(key), JSON.stringify(row)]),
      this.buildHead(marked),
    ])
  }

  private parseRow(text: string | null): Row | undefined {
    return this.parse(text) as Row | undefined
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
