/*
 * Checks what the market list, the ticker bar and the order book hook make of the exchange's
 * figures. Messages for the list and the book go out on the event bus through tell, the way that
 * useFeedUpdates hears them, while the ticker bar's figures are set straight on their atom. The
 * sorting test feeds several messages in a row, since what it checks is which rows move and which
 * stay.
 */
import { act, cleanup, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react'
import type { ReactNode } from 'react'
import { RawIntlProvider } from 'react-intl'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import {
  perpsActiveAssetAtom,
  perpsActiveAssetCtxAtom,
  perpsNetworkStatusAtom,
  perpTokenSortConfigPersistAtom,
} from '@background/states/atoms'
import { JotaiContextRootProviders } from '@kit/states/jotai/JotaiContextRootProviders'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { HyperliquidDataUpdate } from '@shared/eventBus/HyperliquidDataUpdate'
import { appLocale } from '@shared/locale/appLocale'
import { formatAssetCtx } from '@shared/perps/assets'
import { ESubscriptionType } from '@shared/types/perpsFeed'
import { useL2Book } from '../hooks/useL2Book'
import { usePerpTokenSelector } from '../hooks/usePerpTokenSelector'
import { PerpsProviderMirror } from '../PerpsProviderMirror'
import {
  TickerBar24hVolume,
  TickerBarFundingRate,
  TickerBarMarkPrice,
  TickerBarOpenInterest,
} from './TickerBar/figures'
import { TokenList } from './TokenSelector/TokenList'
import { TokenListHeader } from './TokenSelector/TokenListHeader'

/**
 * GOLD and gold differ only in case, and OLD is delisted, so the list leaves it out.
 */
const names = ['ETH', 'GOLD', 'gold', 'OLD']
/**
 * A market's place is its assetId, and tellCtxs gives the figures in the same order.
 */
const markets = names.map((name, assetId) => ({
  name,
  assetId,
  szDecimals: 2,
  maxLeverage: 5,
  isDelisted: name === 'OLD' || undefined,
}))

beforeEach(async () => {
  // Other calls to services whose names begin with serviceHyperliquid end at once with nothing, so
  // loading goes on; the rest never answer.
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (key) => {
    if (key === 'serviceHyperliquid.getTradingUniverse') return { universeItems: markets }
    return key.startsWith('serviceHyperliquid') ? undefined : new Promise(() => undefined)
  })
  await perpsNetworkStatusAtom.set({ connected: true, lastMessageAt: Date.now() })
  // The chosen sorting is persisted and would otherwise carry over from one test to the next.
  await perpTokenSortConfigPersistAtom.set(null)
})
afterEach(() => {
  cleanup()
  vi.restoreAllMocks()
})

const wrapper = ({ children }: { children: ReactNode }) => (
  <RawIntlProvider value={appLocale.intl}>
    <JotaiContextRootProviders />
    <PerpsProviderMirror>{children}</PerpsProviderMirror>
  </RawIntlProvider>
)

const tell = (subType: ESubscriptionType, data: object) =>
  act(async () => {
    // As it comes over the wire: what nobody reads is left out.
    const update: HyperliquidDataUpdate = JSON.parse(JSON.stringify({ type: 'market', subType, data }))
    appEventBus.emit(EAppEventBusNames.HyperliquidDataUpdate, update)
    // createFrameQueue hands messages on only in an animation frame. Without waiting for one, act
    // would end before the store had them.
    await new Promise((resolve) => requestAnimationFrame(resolve))
  })

const onIgnored = () => undefined

function Selector() {
  const { assets } = usePerpTokenSelector()
  return (
    <>
      <TokenListHeader />
      <TokenList assets={assets} isSearching={false} onChosen={onIgnored} onLoadingChange={onIgnored} />
    </>
  )
}

it('sorts the markets by the pressed column, and moves none of them when figures change', async () => {
  render(<Selector />, { wrapper })
  // A row is known by its text up to the first digit, so the names of the markets here must have
  // none.
  const list = () =>
    [...document.querySelectorAll('[data-row]')].map((row) => row.textContent?.match(/^\D+/)?.[0])
  const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })))
  await waitFor(() => expect(list()).toEqual(['ETH', 'GOLD', 'gold']))

  const tellCtxs = (...ctxs: [markPx: string, openInterest: string, dayNtlVlm: string][]) =>
    tell(ESubscriptionType.WEB_DATA2, {
      user: '0x',
      assetCtxs: ctxs.map(([markPx, openInterest, dayNtlVlm]) => ({ markPx, openInterest, dayNtlVlm })),
      clearinghouseState: { assetPositions: [] },
      openOrders: [],
    })
  // The open interest comes in coins. Its worth is 1 × 1500 for ETH, 2 × 1000 for GOLD and 0 for
  // gold.
  await tellCtxs(['1', '1500', '20'], ['2', '1000', '30'], ['3', '0', '10'])
  const orders = []
  for (const column of ['Volume', 'Volume', 'Volume', 'Open interest', 'Asset']) {
    await press(column)
    orders.push(list().join(' '))
  }
  // A second press turns the column round, and a third brings back the first order. GOLD's 2000
  // comes before ETH's 1500, though ETH has more coins. The names run backwards, but not by
  // character codes, which would put gold before GOLD.
  expect(orders).toEqual([
    'GOLD ETH gold',
    'gold ETH GOLD',
    'ETH GOLD gold',
    'GOLD ETH gold',
    'GOLD gold ETH',
  ])

  await press('Volume')
  // A volume of 99999 would put ETH first if the rows were sorted anew. It stays second, while its
  // figure changes to 100K.
  await tellCtxs(['1', '1500', '99999'], ['2', '1000', '30'], ['3', '0', '10'])
  expect(list()).toEqual(['GOLD', 'ETH', 'gold'])
  expect(screen.getByText('100K')).toBeDefined()
})

it('shows the market’s figures, and none that it doesn’t know', async () => {
  await perpsActiveAssetCtxAtom.set(undefined)
  const { container } = render(
    <>
      <TickerBarMarkPrice />
      <TickerBarOpenInterest />
      <TickerBar24hVolume />
      <TickerBarFundingRate />
    </>,
    { wrapper },
  )
  // Without figures nothing is drawn, not even a zero.
  expect(container.textContent).toBe('')
  const ctx = formatAssetCtx({
    markPx: '2.5',
    openInterest: '12345.6',
    dayNtlVlm: '0',
    funding: '-0.0000125',
  })
  await act(() => perpsActiveAssetCtxAtom.set({ coin: 'ETH', assetId: 0, ctx }))
  // The four texts run together: 2.5, then 12345.6 × 2.5 = 30864 as 30.86K, a known volume of zero
  // as 0, and -0.00125% an hour rounded to -0.0013%. Times 24 × 365 that is -10.95% a year.
  expect(container.textContent).toBe('2.530.86K0-0.0013%-10.95% a year')
})

it('reads the order book also where one side or all of it is missing', async () => {
  await perpsActiveAssetAtom.set({ coin: 'ETH', assetId: 0 })
  const { result } = renderHook(useL2Book, { wrapper })
  // Takes result.current at each call, as a later render replaces it.
  const read = () => {
    const book = result.current
    const best = [book.getBestBid(), book.getBestAsk(), book.getSpread(), book.getSpreadPercent()]
    return [book.hasOrderBook, ...best, book.getTotalBidVolume(), book.getTotalAskVolume(0)]
  }
  expect(read()).toEqual([false, null, null, null, null, 0, 0])

  // Six levels, one more than getTotalBidVolume counts unless told otherwise: hence 5 at first,
  // and 6 when up to 100 are asked for.
  const bids = ['99', '98', '97', '96', '95', '94'].map((px) => ({ px, sz: '1', n: 1 }))
  await tell(ESubscriptionType.L2_BOOK, { coin: 'ETH', time: 1, levels: [bids, []] })
  expect(read()).toEqual([true, '99', null, null, null, 5, 0])
  expect(result.current.getTotalBidVolume(100)).toBe(6)

  await tell(ESubscriptionType.L2_BOOK, {
    coin: 'ETH',
    time: 2,
    levels: [bids, [{ px: '100', sz: '3', n: 1 }]],
  })
  // With both sides there, 100 - 99 leaves a spread of 1. There is an ask of size 3 now, yet its
  // total stays 0: a depth of 0 counts no level and doesn't fall back to the default.
  expect(read()).toEqual([true, '99', '100', 1, 1, 5, 0])
})
