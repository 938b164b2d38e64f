/*
 * Stores the second kind of watch list as one value, its items told apart by getWatchListKey.
 * Adding and removing both go by that key, so an item is found again however its other fields have
 * changed. Each change is a function of the stored value, and a list that was never stored counts
 * as empty.
 */
import { sortIndexUtils } from '@shared/numbers/sortIndexUtils'
import { getWatchListKey } from '@shared/tokens/getWatchListKey'
import type { MarketWatchListItemV2 } from '@shared/types/marketWatchList'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

type MarketWatchList = { data?: MarketWatchListItemV2[] }

export class SimpleDbEntityMarketWatchListV2 extends SimpleDbEntityBase<MarketWatchList> {
  readonly entityName = simpleDbEntityNames.marketWatchListV2

  async getMarketWatchListV2(): Promise<Required<MarketWatchList>> {
    return { data: (await this.getRawData())?.data ?? [] }
  }

  /** One that is there already is replaced. */
  async addMarketWatchListV2({ watchList }: { watchList: MarketWatchListItemV2[] }): Promise<void> {
    await this.setRawData((current) => ({
      data: sortIndexUtils.buildSortedList({
        oldList: current?.data ?? [],
        saveItems: structuredClone(watchList),
        uniqByFn: getWatchListKey,
      }),
    }))
  }

  async removeMarketWatchListV2({
    items,
  }: {
    items: Pick<MarketWatchListItemV2, 'chainId' | 'contractAddress'>[]
  }): Promise<void> {
    // Built once, before the update. Stored items go through the same function, so both sides
    // compare in the same form.
    const removed = new Set(items.map(getWatchListKey))
    await this.setRawData((current) => ({
      data: current?.data?.filter((item) => !removed.has(getWatchListKey(item))) ?? [],
    }))
  }

  async fillSortIndexes(): Promise<void> {
    await this.setRawData((current) => {
      // Without a result there is no new value to hand over, and `data &&` passes that on.
      const data = sortIndexUtils.buildFilledList(current?.data ?? [])
      return data && { data }
    })
  }
}
