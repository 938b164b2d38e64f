/*
 * Tests the token page inside real navigation, with the background calls intercepted. Requests for
 * token details are held in a queue, and each test decides when and how they end, which makes late
 * answers and failures repeatable. Lists are answered at once, and live trades are sent through
 * the app's event bus. Tokens A and B each have a page, and a third page shows a network's own
 * coin.
 */
import { StackActions } from '@react-navigation/native'
import { act, fireEvent, screen, waitFor } from '@testing-library/react'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { settingsPersistAtom } from '@background/states/atoms'
import { Dialog, rootNavigationRef } from '@components/index'
import { platform } from '@platform/index'
import { EMessageType } from '@shared/enums/marketStream'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ERootRoutes } from '@shared/routes'
import type { MarketTokenDetail, MarketTokenTransaction } from '@shared/types/marketToken'
import { MarketDetail } from './MarketDetail'
import { renderPages } from '@kit/testing/renderPage'

const networkId = 'evm--1'
/**
 * Bound before the spy is set, so it still reaches the real method; looked up later it would be
 * the mock, which would call itself.
 */
const ask = backgroundApiProxy.callBackground.bind(backgroundApiProxy)

/**
 * One detail request that is still open: the token address asked for and the two ways to end it.
 */
type Request = { of: string; answer: (detail: MarketTokenDetail | null) => void; fail: () => void }
let requests: Request[]

const describe = (symbol: string): MarketTokenDetail => ({
  networkId,
  address: `0x${symbol}`,
  isNative: false,
  name: `The ${symbol} token`,
  symbol,
  decimals: 18,
  logoUrl: '',
  price: '2',
  liquidity: '0',
  holders: 1,
  lastUpdated: 1,
})

/**
 * The id also serves as hash, amount and time, so trade '8' can be recognised on the page as '+8
 * A'.
 */
const tradeOf = (id: string, networkIdOfTrade = networkId) => {
  const coin = { address: '', symbol: 'A', amount: id, price: '2' }
  const data: MarketTokenTransaction[] = [
    {
      id,
      hash: id,
      type: 'buy',
      owner: '0x1',
      from: { ...coin, address: '0xusd', symbol: 'USD' },
      to: coin,
      timestamp: Number(id),
      volumeUSD: '1',
    },
  ]
  // The empty address is the one CoinPage is given; another network id makes a trade that is not
  // for that page.
  const place = { networkId: networkIdOfTrade, tokenAddress: '', currencyCode: 'usd' }
  return { ...place, type: EMessageType.TXS_DATA, data } as const
}

/** Each page names what its chart and its trade panel were given. */
const pageOf = (symbol: string) => () => (
  <MarketDetail
    networkId={networkId}
    tokenAddress={`0x${symbol}`}
    isNative={false}
    renderChart={(token) => <p>{`${symbol}: chart of ${token.symbol}`}</p>}
    renderTradePanel={(token) => <p>{`${symbol}: buy ${token.symbol}`}</p>}
  />
)
const CoinPage = () => <MarketDetail networkId={networkId} tokenAddress="" isNative />
/**
 * The pages borrow names of root routes, so tests can push them by those names. A is open from the
 * start.
 */
const pages = [
  { name: ERootRoutes.Main, component: pageOf('A'), initialRoute: true },
  { name: ERootRoutes.Gallery, component: pageOf('B') },
  { name: ERootRoutes.Modal, component: CoinPage },
]

/**
 * Ends the open requests for one token. It waits until there is at least one, then takes them out
 * of the queue before ending them, so a later call for the same token waits for a new request.
 */
const settle = async (symbol: string, how: (request: Request) => void) => {
  await waitFor(() => expect(requests.some(({ of }) => of === `0x${symbol}`)).toBe(true))
  const waiting = requests.filter(({ of }) => of === `0x${symbol}`)
  requests = requests.filter(({ of }) => of !== `0x${symbol}`)
  // Inside act, so the renderings that follow the answers are done before the test goes on.
  await act(async () => waiting.forEach(how))
}
/**
 * Reads the chart and trade panel lines of either page, and gives an empty list while neither has
 * a token to show.
 */
const shown = () => screen.queryAllByText(/^[AB]: /).map(({ textContent }) => textContent)

beforeEach(() => {
  requests = []
  vi.spyOn(backgroundApiProxy.backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])
  // Sorts the calls by key, and the order matters: stream and staking calls get nothing, those
  // outside the market's fetches go to the real method, the coin's trades start with '7', other
  // lists are empty, and only token details are held open.
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (key, ...args) => {
    if (/^service(MarketWS|Staking)\./.test(key)) return undefined
    if (!key.startsWith('serviceMarketV2.fetch')) return ask(key, ...args)
    const [{ tokenAddress: of }] = args as [{ tokenAddress: string }]
    const isOfCoin = key === 'serviceMarketV2.fetchMarketTokenTransactions' && of === ''
    if (isOfCoin) return { list: tradeOf('7').data, next: '' }
    if (key !== 'serviceMarketV2.fetchMarketTokenDetail') return { list: [], next: '' }
    // Leaves the promise pending and queues its two endings, for settle to pick one.
    return new Promise((answer, reject) =>
      requests.push({ of, answer, fail: () => reject(new Error('Nobody answers')) }),
    )
  })
  renderPages(pages)
})
afterEach(() => vi.restoreAllMocks())

it('shows and sells its own token only, however late the answers come', async () => {
  await waitFor(() => expect(requests).toHaveLength(1))
  // Taken out of the queue but left unanswered, so that it can be answered once B's page is on
  // top.
  const [late] = requests.splice(0)
  await act(async () => rootNavigationRef.dispatch(StackActions.push(ERootRoutes.Gallery)))
  await settle('B', ({ answer }) => answer(describe('B')))
  // A's answer arrives while B is shown and must not change what B's page displays or sells.
  await act(async () => late?.answer(describe('A')))
  expect(shown()).toEqual(['B: chart of B', 'B: buy B'])

  await act(async () => rootNavigationRef.dispatch(StackActions.pop()))
  // Back on A nothing is shown until a new request is answered: the late answer is not used.
  await waitFor(() => expect(shown()).toEqual([]))
  await settle('A', ({ answer }) => answer(describe('A')))
  expect(shown()).toEqual(['A: chart of A', 'A: buy A'])
})

it('offers to try again, and says so if there is no such token', async () => {
  await settle('A', ({ fail }) => fail())
  fireEvent.click(await screen.findByRole('button', { name: 'Try again' }))
  // The retry has to send a second request, or settle would wait in vain. Null means that there is
  // no such token, which is not the same as the failure before.
  await settle('A', ({ answer }) => answer(null))
  await screen.findByText('Unknown token')
  expect(shown()).toEqual([])
})

it('never shows figures in one currency under the sign of another', async () => {
  // Changes the currency in the settings the way a user's choice would, keeping all other
  // settings.
  const choose = (id: string, symbol: string) =>
    act(() => settingsPersistAtom.set((settings) => ({ ...settings, currencyInfo: { id, symbol } })))
  await settle('A', ({ answer }) => answer(describe('A')))
  await screen.findByText('$2.00')
  await choose('eur', '€')
  // The price is still 2 in dollars here, so it must not appear with the euro sign. Only the
  // answer to the new request, 1.8, may.
  expect(screen.queryByText('€2.00')).toBeNull()
  await settle('A', ({ answer }) => answer({ ...describe('A'), price: '1.8' }))
  await screen.findByText('€1.80')
  // Put back because restoring the mocks does not reset the setting, which later tests would
  // otherwise find in euros.
  await choose('usd', '$')
})

it("lists the trades of a network's coin as they happen, once each, but collects none while it is covered", async () => {
  await act(async () => rootNavigationRef.dispatch(StackActions.push(ERootRoutes.Modal)))
  await screen.findByText('+7 A')
  // Sends a trade over the event bus, as a live message of the stream.
  const tell = (message: ReturnType<typeof tradeOf>) =>
    act(async () => void appEventBus.emit(EAppEventBusNames.MarketStreamUpdate, message))
  await tell(tradeOf('8'))
  // The same id again must not add a second row.
  await tell(tradeOf('8'))
  // A trade of another network must be passed over, although its token address is equally empty.
  await tell(tradeOf('9', 'evm--56'))
  // The pattern takes a single digit, so the ids used here stay below 10.
  const readAmounts = () => screen.getAllByText(/^\+\d A$/).map(({ textContent }) => textContent)
  expect(readAmounts()).toEqual(['+8 A', '+7 A'])

  await act(async () => rootNavigationRef.dispatch(StackActions.push(ERootRoutes.Gallery)))
  // The coin's page is covered by B now but still mounted, so its rows can be read and must stay
  // as they were.
  await tell(tradeOf('9'))
  expect(readAmounts()).toEqual(['+8 A', '+7 A'])
  await act(async () => rootNavigationRef.dispatch(StackActions.pop()))
  await tell(tradeOf('6'))
  // Trade 6 comes out on top though its time is earlier than that of 7: new trades are placed by
  // arrival.
  expect(readAmounts()[0]).toBe('+6 A')
})

it('asks for the list that is open, and for the others once they are', async () => {
  await settle('A', ({ answer }) => answer(describe('A')))
  const { calls } = vi.mocked(backgroundApiProxy.callBackground).mock
  // Gives the kinds of list asked for, in order of first request. Calls that do not match add an
  // empty array and so vanish, and the set drops repeats.
  const readLists = () => [
    ...new Set(calls.flatMap(([key]) => /fetchMarketToken(Transactions|Holders)$/.exec(key)?.[1] ?? [])),
  ]
  // Holders must be absent at this point, since its tab has not been opened yet.
  await waitFor(() => expect(readLists()).toEqual(['Transactions']))
  fireEvent.click(screen.getByRole('tab', { name: 'Holders' }))
  await waitFor(() => expect(readLists()).toEqual(['Transactions', 'Holders']))
})

/**
 * Neither address is a web address: the second names the right host but under another scheme.
 */
const badLinks = { website: 'wc:link@2', twitter: 'wc://x.com/coin' }
// The middle case has a host that merely begins with x.com, so it must not count as a profile
// there.
it.each([
  [{ website: 'https://coin.example/a', twitter: 'https://x.com/coin' }, ['Website', 'Profile on X']],
  [{ ...badLinks, twitter: 'https://x.com.thief.example/' }, []],
  [badLinks, []],
])('leads from a token to sites only, and names them first: %o', async (extraData, names) => {
  await settle('A', ({ answer }) => answer({ ...describe('A'), extraData }))
  // This button appears in every case, so once it is there, a missing link button is really absent
  // and not just late.
  await screen.findByRole('button', { name: 'Search on X' })
  const findButton = (name: string) => screen.queryByRole('button', { name })
  expect(['Website', 'Profile on X'].filter(findButton)).toEqual(names)
  const website = findButton('Website')
  if (!website) return
  const open = vi.spyOn(platform.links, 'open')
  // The mocked dialog is never confirmed, so whatever happens after the press happens without the
  // user's consent.
  const show = vi.spyOn(Dialog, 'show').mockReturnValue({
    close: async () => undefined,
    getForm: () => undefined,
    isExist: () => true,
  })
  fireEvent.click(website)
  // The dialog names the host alone, without the path /a, and the site stays unopened while the
  // question stands.
  expect(show).toHaveBeenCalledWith(expect.objectContaining({ description: 'coin.example' }))
  expect(open).not.toHaveBeenCalled()
})
