/*
 * Tests the market's home as the user sees it, with the server's part played by the answers
 * object. A spy on callBackground looks up each call there and passes on what it does not find, so
 * a test can change the server's behaviour midway by assigning another function. The tests cover
 * the polled list of one network, the renewal of rows by scrolling, and the order of the watch
 * list.
 */
import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { marketSelectedTabAtom } from '@background/states/atoms'
import { NavigationContainer, RootStackNavigator } from '@components/index'
import { FullWindowOverlayContainer } from '@kit/provider/Container/FullWindowOverlayContainer'
import { JotaiContextRootProviders } from '@kit/states/jotai/JotaiContextRootProviders'
import { appLocale } from '@shared/locale/appLocale'
import { wait } from '@shared/helpers/timingHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { ERootRoutes } from '@shared/routes'
import type { MarketBasicConfig, MarketTokenDetail } from '@shared/types/marketToken'
import { MarketHomeV2 } from './MarketHomeV2'
import { useMarketTokenList } from './tokenList/useMarketTokenList'

const { eth, polygon } = presetNetworksMap
/**
 * Bound before the spy is installed, so that calls passed on reach the real method and not the spy
 * again.
 */
const ask = backgroundApiProxy.callBackground.bind(backgroundApiProxy)
const { simpleDb, backgroundApi } = backgroundApiProxy

/**
 * The address is the symbol behind 0x, so a test can get the symbol back with slice(2).
 */
const token = (symbol: string, networkId: string, price: string): MarketTokenDetail => ({
  networkId,
  address: `0x${symbol}`,
  isNative: false,
  name: symbol,
  symbol,
  decimals: 18,
  logoUrl: '',
  price,
  liquidity: '1',
  holders: 1,
  lastUpdated: 1,
})
/**
 * The interval is in seconds: 0.02 means 20 ms, so several polls fit into the time that waitFor
 * allows.
 */
const config: MarketBasicConfig = {
  networkList: [eth, polygon].map(({ id, name }, index) => ({ networkId: id, index, name, logoUrl: '' })),
  recommendTokens: ['GOLD', 'TIN'].map((symbol) => ({
    ...token(symbol, eth.id, '1'),
    chainId: eth.id,
    contractAddress: `0x${symbol}`,
  })),
  minLiquidity: 1,
  refreshInterval: 0.02,
}

let answers: Record<string, (asked: Record<string, string>) => unknown>
const opened = vi.fn()
const HomePage = () => <MarketHomeV2 onItemPress={({ symbol }) => opened(symbol)} />
const pages = [{ name: ERootRoutes.Main, component: HomePage, initialRoute: true }]
const press = async (element: HTMLElement) => act(async () => fireEvent.click(element))
const pressButton = async (name: string | RegExp) => press(await screen.findByRole('button', { name }))

beforeEach(async () => {
  vi.spyOn(backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])
  answers = {
    fetchMarketBasicConfig: () => ({ data: config }),
    fetchMarketTokenList: () => ({ list: [], total: 0 }),
  }
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (key, ...args) => {
    // A call to 'serviceMarketV2.fetchMarketTokenList' is looked up as 'fetchMarketTokenList'.
    const answer = answers[key.replace('serviceMarketV2.', '')]
    // Object() makes an empty object of a missing argument, so that the answers can destructure
    // it.
    return answer ? answer(Object(args[0])) : ask(key, ...args)
  })
})
afterEach(async () => {
  vi.restoreAllMocks()
  // The watch list is really stored, and would otherwise be there when the next test begins.
  await simpleDb.marketWatchListV2.clearRawData()
})

const open = async (tab: 'trending' | 'watchlist') => {
  // Comes before render, because the tabs take their first page from this atom.
  await marketSelectedTabAtom.set({ tab })
  render(
    <RawIntlProvider value={appLocale.intl}>
      <JotaiContextRootProviders />
      <NavigationContainer>
        <RootStackNavigator config={pages} />
      </NavigationContainer>
      <FullWindowOverlayContainer />
    </RawIntlProvider>,
  )
}
/**
 * Thrown inside the async spy, this reaches the caller as a rejected promise.
 */
const fail = () => {
  throw new Error('No answer')
}

it('shows the figures of the chosen network only, changes them in place and keeps them when an answer fails', async () => {
  // Without a config there is no network, so the page offers its retry button.
  answers.fetchMarketBasicConfig = fail
  let price = '2'
  answers.fetchMarketTokenList = () => ({ list: [token('GOLD', eth.id, price)], total: 1 })
  await open('trending')
  const retry = await screen.findByRole('button', { name: 'Try again' })
  answers.fetchMarketBasicConfig = () => ({ data: { ...config, recommendTokens: [] } })
  await press(retry)

  const figure = await screen.findByText('$2.00')
  price = '3'
  // Looks at the element found before: had the row been replaced instead of updated, it would
  // still say $2.00.
  await waitFor(() => expect(figure.textContent).toBe('$3.00'))
  expect(screen.queryByText(/out of date/)).toBeNull()
  answers.fetchMarketTokenList = fail
  await screen.findByText(/out of date/)
  // The failed poll adds a notice but must leave the old row in the document.
  expect(figure.isConnected).toBe(true)

  // Keeps the first network's answer back until the other network is shown, to prove that a late
  // answer does not bring GOLD back.
  let answerLate: ((answer: unknown) => void) | undefined
  answers.fetchMarketTokenList = ({ networkId }) =>
    networkId === eth.id
      ? new Promise((resolve) => (answerLate = resolve))
      : { list: [token('TIN', polygon.id, '7')], total: 1 }
  // The network may only change once a request is pending, or there would be nothing to arrive
  // late.
  await waitFor(() => expect(answerLate).toBeDefined())
  await pressButton(polygon.name)
  expect(screen.queryByText('GOLD')).toBeNull()
  await screen.findByText('$7.00')
  await act(async () => answerLate?.({ list: [token('GOLD', eth.id, '9')], total: 1 }))
  expect(screen.queryByText('GOLD')).toBeNull()
  await press(screen.getByText('$7.00'))
  expect(opened).toHaveBeenLastCalledWith('TIN')
})

it('renews rows when scrolling brings them into sight again, and asks nothing while they stay', async () => {
  // A minute between polls keeps the timer out of the way, so that further requests come from
  // scrolling.
  answers.fetchMarketBasicConfig = () => ({ data: { ...config, refreshInterval: 60 } })
  const asked: unknown[] = []
  answers.fetchMarketTokenList = ({ page, limit }) => {
    asked.push([page, limit])
    const list = Array.from({ length: Number(limit) }, (_, at) => token(`${page}-${at}`, eth.id, '1'))
    return { list, total: 8 }
  }
  const { result } = renderHook(() => useMarketTokenList({ networkId: eth.id, pageSize: 4 }))
  const look = (first: number) =>
    act(async () => {
      result.current.onRowsSeen?.({ first, end: first + 3 })
      // Leaves time for a delayed request to go out before asked is read.
      await wait(500)
    })
  await waitFor(() => expect(result.current.data).toHaveLength(4))
  await act(async () => result.current.loadMore?.())
  await waitFor(() => expect(result.current.data).toHaveLength(8))
  // Forgets the requests that loaded the two pages.
  asked.length = 0
  // With four rows to a page, row 5 is on page 2, which has just been loaded. Going back to row 0
  // renews page 1, and looking there again asks nothing, so one request is left.
  await look(5)
  expect(asked).toEqual([])
  await look(0)
  await look(0)
  expect(asked).toEqual([[1, 4]])
})

it('begins a watch list with what is recommended, and keeps it in the order that the user gives it', async () => {
  // TIN gets null, which stands for a token that the server does not know.
  answers.fetchMarketTokenDetail = ({ tokenAddress = '' }) =>
    tokenAddress === '0xTIN' ? null : token(tokenAddress.slice(2), eth.id, '2')
  // Cuts off the six characters of 'More: ', so the names are read in the order of the rows.
  const rows = () => screen.getAllByRole('button', { name: /^More: / }).map(({ title }) => title.slice(6))
  await open('watchlist')
  await pressButton('Follow 2 tokens')
  await screen.findByRole('button', { name: 'More: GOLD' })
  // Nothing is known of the other one, which can still be moved and taken out.
  expect(rows()).toEqual([expect.stringMatching(/^0xTIN/), 'GOLD'])
  await pressButton('More: GOLD')
  await pressButton('Move up')
  await waitFor(() => expect(rows()[0]).toBe('GOLD'))
  // Reads the database as well, since the rows alone would not show that the new order was stored.
  const { data } = await simpleDb.marketWatchListV2.getMarketWatchListV2()
  expect(data.map(({ contractAddress }) => contractAddress)).toEqual(['0xGOLD', '0xTIN'])
  await pressButton('More: GOLD')
  await pressButton('Remove from favourites')
  await waitFor(() => expect(rows()).toEqual([expect.stringMatching(/^0xTIN/)]))
})
