import { Semaphore } from '@shared/helpers/Semaphore'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { entityStores } from './entityStores'
import type { EntityStorage } from './entityStores'

type EntityUpdate<Value> =
  | Value
  | ((current: Value | undefined) => Value | undefined | Promise<Value | undefined>)

const isUpdater = <Value>(
  update: EntityUpdate<Value>,
): update is Extract<EntityUpdate<Value>, (current: Value | undefined) => unknown> =>
  typeof update === 'function'

/** Keeps one value, plain data, whole under one name. */
export abstract class SimpleDbEntityBase<Value> {
  abstract readonly entityName: string
  /** With it the stored text stays in memory. Readers get copies in either case. */
  readonly enableCache: boolean = false
  readonly appStorage: EntityStorage

  /** Undefined while it isn't known what is stored, null when nothing is. */
  private cachedText: string | null | undefined
  private readonly changes = new Semaphore()

  constructor({ appStorage }: { appStorage: EntityStorage } = entityStores) {
    this.appStorage = appStorage
  }

  get entityKey(): string {
    return `simple_db_v5:${this.entityName}`
  }

  async getRawData(): Promise<Value | undefined> {
    return this.parse(await this.readText())
  }

  /** Changes of one entity run one after another: an updater sees what the change before it stored. */
  async setRawData(update: EntityUpdate<Value>): Promise<void> {
    await this.changes.runExclusive(async () => {
      const stored = isUpdater(update) ? await this.readText() : undefined
      const next = isUpdater(update) ? await update(this.parse(stored ?? null)) : update
      if (next === undefined) return
      const text = JSON.stringify(next)
      if (text === stored) return
      await this.appStorage.setItem(this.entityKey, text)
      this.remember(text)
    })
  }

  async clearRawData(): Promise<void> {
    await this.changes.runExclusive(async () => {
      await this.appStorage.removeItem(this.entityKey)
      this.remember(null)
    })
  }

  /** Whether a stored value has this entity's form, as far as its operations rely on it. */
  protected isValue(value: unknown): value is Value {
    return isPlainObject(value)
  }

  private async readText(): Promise<string | null> {
    if (this.cachedText !== undefined) return this.cachedText
    const text = await this.appStorage.getItem(this.entityKey)
    // A change that ended meanwhile knows better.
    if (this.cachedText === undefined) this.remember(text)
    return text
  }

  private remember(text: string | null): void {
    if (this.enableCache) this.cachedText = text
  }

  private parse(text: string | null): Value | undefined {
    if (text === null) return undefined
    try {
      const value: unknown = JSON.parse(text)
      if (this.isValue(value)) return value
    } catch {
      // Reported below, as a value of the wrong form is.
    }
    defaultLogger.app.error.log(`Stored value is broken: ${this.entityName}`)
    return undefined
  }
}
