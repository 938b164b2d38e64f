/*
 * Serves market data by network and contract address, and keeps the tokens that the user follows.
 * Networks, basic config and token security go through memos, while token lists, details, candles,
 * transactions, holders and positions are asked for at each call. Changes of the watch list run
 * through writeWithCloudSync, which gets the changed records together with the function that
 * writes them to simpleDb. Reading the list goes straight to simpleDb, with or without filling in
 * sort indexes first.
 */
import { ANSWER_PATIENCE_MS } from '@shared/constants/polling'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { sortIndexUtils } from '@shared/numbers/sortIndexUtils'
import type {
  MarketBasicConfig,
  MarketHolder,
  MarketKLineData,
  MarketKLineRequest,
  MarketNetwork,
  MarketPosition,
  MarketTokenDetail,
  MarketTokenList,
  MarketTokenListRequest,
  MarketTokenTransactions,
  TokenSecurityData,
} from '@shared/types/marketToken'
import type { MarketWatchListItemV2 } from '@shared/types/marketWatchList'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import { writeWithCloudSync } from '../cloudSync/writeWithCloudSync'
import { writeInterval } from './writeInterval'

type TokenPlace = { tokenAddress: string; networkId: string }

type ListChange = {
  /** For changes that came from another device. */
  skipSaveLocalSyncItem?: boolean
}

const hourMs = getTimeDurationMs({ hour: 1 })

/** The market by networks and contracts: what is traded there, and the tokens that the user follows. */
export class ServiceMarketV2 extends ServiceBase {
  private readonly networks = memoize(() => this.backgroundApi.callServer('fetchMarketNetworks', {}), {
    maxWait: ANSWER_PATIENCE_MS,
    maxAge: hourMs,
  })

  private readonly basicConfig = memoize(
    async () => {
      const data = await this.backgroundApi.callServer('fetchMarketBasicConfig', { configVersion: 2 })
      // Fails for an answer without a list, which so isn't kept.
      return { data, isOpen: data.networkList.length > 0 }
    },
    { maxWait: ANSWER_PATIENCE_MS, maxAge: hourMs },
  )

  /**
   * One place is asked for at a time and kept for five minutes, with room for 100 of them. The
   * argument has both address and chain, since the same address can exist on several chains.
   */
  private readonly security = memoize(
    (place: { contractAddress: string; chainId: string }) =>
      this.backgroundApi.callServer('fetchMarketTokenSecurity', { tokenAddressList: [place] }),
    { maxWait: ANSWER_PATIENCE_MS, maxAge: getTimeDurationMs({ minute: 5 }), max: 100 },
  )

  @backgroundMethod()
  async fetchMarketChains(): Promise<MarketNetwork[]> {
    return this.networks()
  }

  @backgroundMethod()
  async fetchMarketBasicConfig(): Promise<{ data: MarketBasicConfig }> {
    // An empty networkList is a valid answer that means no market is open. The caller gets it, but
    // the memo is emptied, so the next call goes to the server again. A filled list stays for up
    // to an hour.
    const { data, isOpen } = await this.basicConfig()
    // A market may open any moment, and whoever waits for it asks again.
    if (!isOpen) this.basicConfig.clear()
    return { data }
  }

  @backgroundMethod()
  async fetchMarketTokenList({
    page = 1,
    limit = 20,
    ...request
  }: MarketTokenListRequest): Promise<MarketTokenList> {
    // Page and limit were taken out of the request above, so they are sent even if the caller gave
    // none, as 1 and 20.
    return this.backgroundApi.callServer('fetchMarketTokenList', { ...request, page, limit })
  }

  /** Nothing where there is no token. */
  @backgroundMethod()
  async fetchMarketTokenDetail({ tokenAddress, networkId }: TokenPlace): Promise<MarketTokenDetail | null> {
    return this.backgroundApi.callServer('fetchMarketTokenDetail', { tokenAddress, networkId })
  }

  @backgroundMethod()
  async fetchMarketTokenKline({ interval, ...request }: MarketKLineRequest): Promise<MarketKLineData> {
    // A caller's 4h is sent as 4H. 1m and 1M both stay as they are, because they differ in case
    // alone.
    const written = { ...request, interval: writeInterval(interval) }
    return this.backgroundApi.callServer('fetchMarketTokenKline', written)
  }

  @backgroundMethod()
  async fetchMarketTokenTransactions({
    tokenAddress,
    networkId,
    cursor,
    limit,
  }: TokenPlace & { cursor?: string; limit?: number }): Promise<MarketTokenTransactions> {
    // An empty cursor and a limit of 0 are left out just like missing ones, so the first page is
    // asked for without a cursor.
    return this.backgroundApi.callServer('fetchMarketTokenTransactions', {
      tokenAddress,
      networkId,
      ...(cursor && { cursor }),
      ...(limit && { limit }),
    })
  }

  @backgroundMethod()
  async fetchMarketTokenHolders({ tokenAddress, networkId }: TokenPlace): Promise<{ list: MarketHolder[] }> {
    return this.backgroundApi.callServer('fetchMarketTokenHolders', { tokenAddress, networkId })
  }

  /** Never rejects. No position and no answer are told apart. */
  @backgroundMethod()
  async fetchMarketAccountPortfolio({
    accountAddress,
    networkId,
    tokenAddress,
  }: TokenPlace & { accountAddress: string }): Promise<{ list: MarketPosition[]; isUnanswered?: boolean }> {
    const request = { networkId, accountAddress, tokenAddress }
    // A failed call becomes an empty list with isUnanswered set, so a caller can go on showing
    // what it had instead of taking the position for closed.
    return this.backgroundApi
      .callServer('fetchMarketAccountPortfolio', request)
      .catch(() => ({ list: [], isUnanswered: true }))
  }

  /** By address, which may be in lower case. */
  @backgroundMethod()
  async fetchMarketTokenSecurity({
    contractAddress,
    chainId,
  }: {
    contractAddress: string
    chainId: string
  }): Promise<Record<string, TokenSecurityData>> {
    // The record is passed on with the server's own keys, so looking up a mixed-case address has
    // to allow for its lower-case form.
    return this.security({ contractAddress, chainId })
  }

  @backgroundMethod()
  async getMarketWatchListV2(): Promise<{ data: MarketWatchListItemV2[] }> {
    return this.backgroundApi.simpleDb.marketWatchListV2.getMarketWatchListV2()
  }

  @backgroundMethod()
  async addMarketWatchListV2({
    watchList,
    skipSaveLocalSyncItem,
  }: ListChange & { watchList: MarketWatchListItemV2[] }): Promise<void> {
    const { backgroundApi } = this
    const { marketWatchListV2 } = backgroundApi.simpleDb
    // The present list is needed because items without an index are placed in relation to it: new
    // tokens go behind those already followed.
    const { data } = await marketWatchListV2.getMarketWatchListV2()
    // The copy keeps the caller's objects as they were, whatever gets filled in on the items. An
    // index that the caller gave, such as -1 to bring a token to the front, counts.
    const items = sortIndexUtils.fillingSaveItemsSortIndex({
      oldList: data,
      saveItems: structuredClone(watchList),
    })
    // The sync and the local write get the same items, so both have the indexes that were just
    // filled in.
    await writeWithCloudSync({
      backgroundApi,
      manager: backgroundApi.serviceVudadCloudSync.syncManagers.marketWatchList,
      dbRecords: items,
      isDeleted: false,
      skipSaveLocalSyncItem,
      write: () => marketWatchListV2.addMarketWatchListV2({ watchList: items }),
    })
  }

  @backgroundMethod()
  async removeMarketWatchListV2({
    items,
    skipSaveLocalSyncItem,
  }: ListChange & { items: MarketWatchListItemV2[] }): Promise<void> {
    const { backgroundApi } = this
    // Removal needs no look at the present list, since no index has to be worked out. The items
    // say what goes, and isDeleted tells the sync that they are gone.
    await writeWithCloudSync({
      backgroundApi,
      manager: backgroundApi.serviceVudadCloudSync.syncManagers.marketWatchList,
      dbRecords: items,
      isDeleted: true,
      skipSaveLocalSyncItem,
      write: () => backgroundApi.simpleDb.marketWatchListV2.removeMarketWatchListV2({ items }),
    })
  }

  @backgroundMethod()
  async getMarketWatchListWithFillingSortIndexV2(): Promise<{ data: MarketWatchListItemV2[] }> {
    // This has to be finished before the read that follows, or the list could come back without
    // the new indexes.
    await this.backgroundApi.simpleDb.marketWatchListV2.fillSortIndexes()
    return this.getMarketWatchListV2()
  }
}
