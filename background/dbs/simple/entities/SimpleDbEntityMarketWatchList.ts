import { sortIndexUtils } from '@shared/numbers/sortIndexUtils'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

type MarketWatchListItem = { coingeckoId: string; sortIndex?: number }
type MarketWatchList = { data?: MarketWatchListItem[] }

export class SimpleDbEntityMarketWatchList extends SimpleDbEntityBase<MarketWatchList> {
  readonly entityName = simpleDbEntityNames.marketWatchList

  async getMarketWatchList(): Promise<Required<MarketWatchList>> {
    return { data: (await this.getRawData())?.data ?? [] }
  }

  async addMarketWatchList({ watchList }: { watchList: MarketWatchListItem[] }): Promise<void> {
    await this.setRawData((current) => ({
      data: sortIndexUtils.buildSortedList({
        oldList: current?.data ?? [],
        saveItems: structuredClone(watchList),
        uniqByFn: ({ coingeckoId }) => coingeckoId,
      }),
    }))
  }

  async removeMarketWatchList({ coingeckoIds }: { coingeckoIds: string[] }): Promise<void> {
    await this.setRawData((current) => ({
      data: current?.data?.filter(({ coingeckoId }) => !coingeckoIds.includes(coingeckoId)) ?? [],
    }))
  }
}
