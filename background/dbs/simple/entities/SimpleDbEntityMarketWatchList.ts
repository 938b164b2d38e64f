/*
 * Stores the watch list as one value, its items told apart by coingeckoId. Each change hands
 * setRawData a function of the stored value, so it builds on what is there and not on a list read
 * earlier.
 */
import { sortIndexUtils } from '@shared/numbers/sortIndexUtils'
import type { MarketWatchListItem } from '@shared/types/marketWatchList'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

type MarketWatchList = { data?: MarketWatchListItem[] }

export class SimpleDbEntityMarketWatchList extends SimpleDbEntityBase<MarketWatchList> {
  readonly entityName = simpleDbEntityNames.marketWatchList

  async getMarketWatchList(): Promise<Required<MarketWatchList>> {
    return { data: (await this.getRawData())?.data ?? [] }
  }

  /**
   * The items are cloned first, so nothing done to them while sorting reaches the caller's
   * objects.
   */
  async addMarketWatchList({ watchList }: { watchList: MarketWatchListItem[] }): Promise<void> {
    await this.setRawData((current) => ({
      data: sortIndexUtils.buildSortedList({
        oldList: current?.data ?? [],
        saveItems: structuredClone(watchList),
        uniqByFn: ({ coingeckoId }) => coingeckoId,
      }),
    }))
  }

  /**
   * Ids that aren't listed change nothing.
   */
  async removeMarketWatchList({ coingeckoIds }: { coingeckoIds: string[] }): Promise<void> {
    await this.setRawData((current) => ({
      data: current?.data?.filter(({ coingeckoId }) => !coingeckoIds.includes(coingeckoId)) ?? [],
    }))
  }

  async fillSortIndexes(): Promise<void> {
    await this.setRawData((current) => {
      // May give nothing, which is then passed on in place of a new list.
      const data = sortIndexUtils.buildFilledList(current?.data ?? [])
      return data && { data }
    })
  }
}
