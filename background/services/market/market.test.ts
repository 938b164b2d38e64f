/*
 * Tests the two market services on a test background, with server calls answered in place where
 * they are needed. The cases cover the order and uniqueness of followed tokens under simultaneous
 * changes, the spelling of candle intervals, what the memos keep or drop, and how trending coins
 * and pools are gathered.
 */
import { expect, it, vi } from 'vitest'
import { settingsPersistAtom } from '@background/states/atoms'
import { answerServerCalls } from '@background/testing/answerServerCalls'
import { createTestBackground } from '@background/testing/createTestBackground'
import type { MarketWatchListItemV2 } from '@shared/types/marketWatchList'

const networkId = 'evm--1'
/**
 * An empty address stands for the network's own coin. Without a sort index the field is left out
 * altogether, as in a list that hasn't been numbered yet.
 */
const createItem = (contractAddress: string, sortIndex?: number): MarketWatchListItemV2 => ({
  chainId: networkId,
  contractAddress,
  isNative: contractAddress === '',
  ...(sortIndex !== undefined && { sortIndex }),
})

it('keeps followed tokens once each and in their order, whatever changes at the same time', async () => {
  const { serviceMarketV2, simpleDb } = createTestBackground().backgroundApi
  const readAddresses = async () =>
    (await serviceMarketV2.getMarketWatchListWithFillingSortIndexV2()).data.map(
      (item) => item.contractAddress,
    )

  // Written raw and without indexes, so that the read and the addition below both find indexes to
  // fill in at the same time.
  await simpleDb.marketWatchListV2.setRawData({ data: [createItem('0xa1'), createItem('0xa2')] })
  await Promise.all([
    serviceMarketV2.getMarketWatchListWithFillingSortIndexV2(),
    serviceMarketV2.addMarketWatchListV2({ watchList: [createItem(''), createItem('0xB3')] }),
  ])
  expect(await readAddresses()).toEqual(['0xa1', '0xa2', '', '0xB3'])

  // 0xb3 and the stored 0xB3 are one token: the entry is replaced instead of doubled, and the
  // index -1 puts it in front.
  await serviceMarketV2.addMarketWatchListV2({ watchList: [createItem('0xb3', -1)] })
  expect(await readAddresses()).toEqual(['0xb3', '0xa1', '0xa2', ''])
  // Removal ignores case as well, so 0xA1 takes out 0xa1, and the empty address takes out the
  // native coin.
  await serviceMarketV2.removeMarketWatchListV2({ items: [createItem('0xA1'), createItem('')] })
  expect(await readAddresses()).toEqual(['0xb3', '0xa2'])
})

// Seconds and minutes stay in lower case, while hours, days and years get a capital. Raising all
// letters would turn 1m into 1M, which is another interval.
it.each([
  ['1m', '1m'],
  ['1M', '1M'],
  ['1s', '1s'],
  ['4h', '4H'],
  ['1d', '1D'],
  ['1y', '1Y'],
])('asks for candles of %s as %s', async (interval, written) => {
  const { backgroundApi } = createTestBackground()
  const fetchMarketTokenKline = vi.fn(() => ({ points: [], total: 0 }))
  answerServerCalls(backgroundApi, { fetchMarketTokenKline })
  const request = { networkId, tokenAddress: '', timeFrom: 0, timeTo: 1 }
  await backgroundApi.serviceMarketV2.fetchMarketTokenKline({ ...request, interval })
  expect(fetchMarketTokenKline).toHaveBeenCalledWith({ ...request, interval: written })
})

it('keeps what the server says of the market, unless that is nonsense or nothing', async () => {
  const { backgroundApi } = createTestBackground()
  const callServer = vi.spyOn(backgroundApi, 'callServer')
  const ask = () => backgroundApi.serviceMarketV2.fetchMarketBasicConfig()
  // Without networkList, reading its length throws, and a failed answer isn't kept. The empty list
  // after it is handed out but cleared, so the third answer still gets asked for.
  callServer.mockResolvedValueOnce({})
  await expect(ask()).rejects.toThrow()
  callServer.mockResolvedValueOnce({ networkList: [] })
  await ask()
  const data = { networkList: [{ networkId }] }
  // Given once but asked for twice, so the second result has to come from the memo.
  callServer.mockResolvedValueOnce(data)
  expect([await ask(), await ask()]).toEqual([{ data }, { data }])
})

it('finds what is trending by its ids, and pools of the networks that answer', async () => {
  const { backgroundApi } = createTestBackground()
  const { serviceMarket } = backgroundApi
  const fetchMarketCoins = vi.fn(() => [])
  const pool = {
    address: '0x1',
    name: 'A / B',
    provider: 'P',
    logoUrl: '',
    liquidity: '1',
    volume24h: '0',
    trade24hCount: 0,
  }
  answerServerCalls(backgroundApi, {
    fetchMarketCategories: () => [
      { categoryId: 'kelvra-search-trending', name: 'Trending', coingeckoIds: ['a', 'b'] },
    ],
    fetchMarketCoins,
    // The silent network fails, and the native coin isn't asked for because its address is empty.
    // That leaves one group in the result.
    fetchMarketPools: ({ network }) => {
      if (network === 'silent') throw new Error('timeout')
      return [pool]
    },
  })
  // Two calls at the same time have to share one request for coins.
  await Promise.all([serviceMarket.fetchSearchTrending(), serviceMarket.fetchSearchTrending()])
  const request = { category: 'kelvra-search-trending', sparkline: false, ids: 'a%2Cb' }
  expect(fetchMarketCoins.mock.calls).toEqual([[request]])
  // Prices in dollars don't stand for those in another currency.
  const { currencyInfo } = await settingsPersistAtom.get()
  await settingsPersistAtom.set((settings) => ({ ...settings, currencyInfo: { id: 'eur', symbol: '€' } }))
  await serviceMarket.fetchSearchTrending()
  // The atom belongs to its module and outlives this background, so the currency is put back
  // before the expectation, which might throw.
  await settingsPersistAtom.set((settings) => ({ ...settings, currencyInfo }))
  expect(fetchMarketCoins).toHaveBeenCalledTimes(2)

  const createPlatform = (network: string, address: string) => ({
    kelvraNetworkId: network,
    coingeckoNetworkId: network,
    contract_address: address,
    tokenAddress: address,
    isNative: !address,
  })
  const found = await serviceMarket.fetchPools({
    silent: createPlatform('silent', '0xa'),
    native: createPlatform('native', ''),
    heard: createPlatform('heard', '0xa'),
  })
  expect(found).toMatchObject([{ kelvraNetworkId: 'heard', data: [pool] }])
})
