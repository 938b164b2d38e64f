/*
 * Answers questions about coins by asking the server, and hands the user's list of followed coins
 * to and from simpleDb. Categories are memoized, and the trending coins build on them: the
 * trending category is looked up in that list, its ids go to fetchCategory, and the result is held
 * by currency. Ordinary categories, details, pools and charts are asked for anew at each call.
 */
import { ANSWER_PATIENCE_MS } from '@shared/constants/polling'
import { generateLocalIndexedIdFunc } from '@shared/helpers/generateLocalIndexedIdFunc'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type {
  MarketCategory,
  MarketChartPoint,
  MarketCoin,
  MarketDetailPlatform,
  MarketTicker,
  MarketTokenDetailV1,
} from '@shared/types/marketCoin'
import type { MarketWatchListItem } from '@shared/types/marketWatchList'
import { settingsPersistAtom } from '../../states/atoms'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import { fetchPools } from './fetchPools'

const trending = 'kelvra-search-trending'

type TickerWithId = MarketTicker & { localId: string }

/** The market by ids of coins, wherever they are traded. What is traded on a network is `ServiceMarketV2`'s. */
export class ServiceMarket extends ServiceBase {
  /**
   * Both fetchCategories and the search for the trending category read this memo, so trending
   * coins can rest on categories that are up to 15 minutes old.
   */
  private readonly categories = memoize(() => this.backgroundApi.callServer('fetchMarketCategories', {}), {
    maxWait: ANSWER_PATIENCE_MS,
    maxAge: getTimeDurationMs({ minute: 15 }),
  })

  /** Its prices are in the user's currency. */
  private readonly trendingCoins = memoize(
    async (_currency: string) => {
      // The currency isn't used in here, but it is the memo's key: after a change from usd to eur
      // the coins are fetched again.
      const found = (await this.categories()).find(({ categoryId }) => categoryId === trending)
      // A missing trending category isn't an error. It gives an empty list.
      return found ? this.fetchCategory(found.categoryId, found.coingeckoIds) : []
    },
    { maxWait: ANSWER_PATIENCE_MS, maxAge: getTimeDurationMs({ minute: 5 }) },
  )

  @backgroundMethod()
  async fetchCategories(): Promise<MarketCategory[]> {
    return this.categories()
  }

  @backgroundMethod()
  async fetchSearchTrending(): Promise<MarketCoin[]> {
    return this.trendingCoins((await settingsPersistAtom.get()).currencyInfo.id)
  }

  /** Without ids all of the category. */
  @backgroundMethod()
  async fetchCategory(category: string, coingeckoIds: string[], sparkline = false): Promise<MarketCoin[]> {
    // Spreading false adds no key, so sparklinePoints and ids are left out rather than sent empty.
    // The ids a and b go out as one value, a%2Cb.
    return this.backgroundApi.callServer('fetchMarketCoins', {
      category,
      sparkline,
      ...(sparkline && { sparklinePoints: 100 }),
      ...(coingeckoIds.length > 0 && { ids: encodeURIComponent(coingeckoIds.join(',')) }),
    })
  }

  @backgroundMethod()
  async fetchMarketTokenDetail(
    id: string,
    explorerPlatforms = true,
  ): Promise<Omit<MarketTokenDetailV1, 'tickers'> & { tickers?: TickerWithId[] }> {
    const request = { id, explorer_platforms: explorerPlatforms }
    const detail = await this.backgroundApi.callServer('fetchMarketCoinDetail', request)
    const createId = generateLocalIndexedIdFunc()
    // A coin without tickers keeps undefined here. Otherwise each ticker gets an id made from its
    // position in this answer.
    const tickers = detail.tickers?.map((ticker, index) => ({ ...ticker, localId: createId(index) }))
    return { ...detail, tickers }
  }

  @backgroundMethod()
  async fetchPools(platforms: Record<string, MarketDetailPlatform>) {
    // The bare name is the imported function, not this method, so the call doesn't recurse.
    return fetchPools(this.backgroundApi, platforms)
  }

  /** `days` is a number or "max". */
  @backgroundMethod()
  async fetchTokenChart(coingeckoId: string, days: string): Promise<MarketChartPoint[]> {
    return this.backgroundApi.callServer('fetchMarketCoinChart', { id: coingeckoId, days })
  }

  // The watch list. Other devices hear only of the newer one's changes, which say where a token is found.

  @backgroundMethod()
  async getMarketWatchList(): Promise<{ data: MarketWatchListItem[] }> {
    return this.backgroundApi.simpleDb.marketWatchList.getMarketWatchList()
  }

  @backgroundMethod()
  async addMarketWatchList({ watchList }: { watchList: MarketWatchListItem[] }): Promise<void> {
    await this.backgroundApi.simpleDb.marketWatchList.addMarketWatchList({ watchList })
  }

  @backgroundMethod()
  async removeMarketWatchList({ watchList }: { watchList: MarketWatchListItem[] }): Promise<void> {
    // Removal goes by id alone; the other fields of the given items play no part.
    const coingeckoIds = watchList.map(({ coingeckoId }) => coingeckoId)
    await this.backgroundApi.simpleDb.marketWatchList.removeMarketWatchList({ coingeckoIds })
  }

  @backgroundMethod()
  async getMarketWatchListWithFillingSortIndex(): Promise<{ data: MarketWatchListItem[] }> {
    // The indexes have to be filled in before the list is read, or the caller could get items
    // without them.
    await this.backgroundApi.simpleDb.marketWatchList.fillSortIndexes()
    return this.getMarketWatchList()
  }
}
