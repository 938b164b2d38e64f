/*
 * Reads two entities that the previous version kept in key-value storage: its server networks and
 * its transaction history. Both extend the current entity base but look under the old keys.
 * isValue checks the outer shape of a stored value, and readV4List then checks history entries one
 * by one.
 */
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { V4DBNetwork } from '@shared/types/v4Records'
import type { EntityStorage } from '../simple/entityStores'
import { SimpleDbEntityBase } from '../simple/SimpleDbEntityBase'
import { readV4List } from './openFormats'
import type { V4HistoryTx } from './openFormats'

abstract class V4SimpleDbEntityBase<Value> extends SimpleDbEntityBase<Value> {
  /**
   * The name is part of the stored key: 'history' is looked up as simple_db:history. Renaming an
   * entity would make its old data unfindable.
   */
  override get entityKey(): string {
    return `simple_db:${this.entityName}`
  }
}

type ServerNetworks = {
  networksMap: Record<string, V4DBNetwork>
  updateTimestampMap: Record<string, number>
}

export class V4SimpleDbEntityServerNetworks extends V4SimpleDbEntityBase<ServerNetworks> {
  readonly entityName = 'serverNetworks'

  async getData(): Promise<ServerNetworks> {
    return (await this.getRawData()) ?? { networksMap: {}, updateTimestampMap: {} }
  }

  async getServerNetworks(): Promise<V4DBNetwork[]> {
    return Object.values((await this.getData()).networksMap)
  }

  /**
   * Only networksMap is checked; a value without updateTimestampMap passes too.
   */
  protected override isValue(value: unknown): value is ServerNetworks {
    return isPlainObject(value) && isPlainObject(value.networksMap)
  }
}

/** By account id. */
type History = { txs: Record<string, unknown> }

export class V4SimpleDbEntityHistory extends V4SimpleDbEntityBase<History> {
  readonly entityName = 'history'

  async getAccountHistory({
    accountId,
  }: {
    accountId: string
  }): Promise<{ txs: V4HistoryTx[]; skipped: number }> {
    // An account without history gives undefined here, which readV4List turns into no items and
    // none skipped.
    const list = (await this.getRawData())?.txs[accountId]
    const { items, skipped } = readV4List({ format: 'historyTx', list })
    return { txs: items, skipped }
  }

  /**
   * The lists inside txs stay unchecked at this point, so one bad entry can't discard the history
   * of every account.
   */
  protected override isValue(value: unknown): value is History {
    return isPlainObject(value) && isPlainObject(value.txs)
  }
}

/** What services of the previous version kept beside the database. */
export class V4SimpleDb {
  readonly history: V4SimpleDbEntityHistory
  readonly serverNetworks: V4SimpleDbEntityServerNetworks

  constructor(stores: { appStorage: EntityStorage }) {
    this.history = new V4SimpleDbEntityHistory(stores)
    this.serverNetworks = new V4SimpleDbEntityServerNetworks(stores)
  }
}
