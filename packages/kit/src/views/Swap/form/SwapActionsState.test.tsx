import { act, render, screen } from '@testing-library/react'
import { createStore } from 'jotai'
import { RawIntlProvider } from 'react-intl'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import { NavigationContainer } from '@components/index'
import {
  getLimitPair,
  ProviderJotaiContextSwap,
  swapAccountsAtom,
  swapFromTokenAmountAtom,
  swapIsReviewedAtom,
  swapLimitPriceInputAtom,
  swapLimitPriceMarketPriceAtom,
  swapSelectedFromTokenBalanceAtom,
  swapSelectFromTokenAtom,
  swapSelectToTokenAtom,
  swapTypeSwitchAtom,
} from '@kit/states/jotai/contexts/swap'
import { ESwapDirectionType, ESwapTabSwitchType } from '@shared/enums/swap'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { wait } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { useSwapQuoteTriggers } from '../hooks/useSwapQuoteTriggers'
import { SwapActionsState } from './SwapActionsState'

const fromToken = createSwapToken({ contractAddress: '0xpaid', symbol: 'PAID' })
const toToken = createSwapToken({ contractAddress: '0xgot', symbol: 'GOT' })
const { networkId } = fromToken
const owner = (address?: string) => ({
  networkId,
  address,
  accountInfo: {
    ready: address !== undefined,
    isOthersWallet: false,
    accountName: 'Me',
    deriveType: '',
    deriveInfoItems: [],
  },
})
const { FROM, TO } = ESwapDirectionType

let store: ReturnType<typeof createStore>
let prices: unknown[]

function Form() {
  useSwapQuoteTriggers({ isModalPage: false })
  return <SwapActionsState onReview={() => undefined} onRefresh={() => undefined} />
}
/** In steps: nothing is drawn in between. */
const pass = async (ms: number) => {
  for (let at = 0; at < ms; at += 20) await act(() => vi.advanceTimersByTimeAsync(20))
}
/** Nothing: the market's. */
const setPrice = (text?: string) =>
  act(() =>
    store.set(swapLimitPriceInputAtom(), { isReversed: false, text, pair: getLimitPair(fromToken, toToken) }),
  )
const moveMarket = (price: string) =>
  act(() =>
    store.set(swapLimitPriceMarketPriceAtom(), {
      fromTokenPriceInfo: { price, tokenInfo: fromToken },
      toTokenPriceInfo: { price: '1', tokenInfo: toToken },
    }),
  )
const canReview = () =>
  screen.queryByRole('button', { name: 'Review order' })?.getAttribute('aria-disabled') === null

beforeEach(() => {
  vi.useFakeTimers()
  prices = []
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name, ...args) => {
    if (!name.startsWith('serviceSwap.fetchQuotes')) return undefined
    const { eventId, userMarketPriceRate, fromTokenAmount: fromAmount } = Object(args[0])
    prices.push(userMarketPriceRate)
    await wait(100)
    const info = { provider: 'p', providerName: 'Provider' }
    const quote = { info, fromTokenInfo: fromToken, toTokenInfo: toToken, fromAmount, toAmount: '5' }
    if (name === 'serviceSwap.fetchQuotes') return [quote]
    appEventBus.emit(EAppEventBusNames.SwapQuoteEvent, { eventId, type: 'quotes', quotes: [quote] })
    appEventBus.emit(EAppEventBusNames.SwapQuoteEvent, { eventId, type: 'end' })
    return undefined
  })
  store = createStore()
  store.set(swapTypeSwitchAtom(), ESwapTabSwitchType.LIMIT)
  store.set(swapSelectFromTokenAtom(), fromToken)
  store.set(swapSelectToTokenAtom(), toToken)
  store.set(swapAccountsAtom(), { [FROM]: owner('0xme'), [TO]: owner('0xme') })
  render(
    <RawIntlProvider value={appLocale.intl}>
      <NavigationContainer>
        <ProviderJotaiContextSwap store={store}>
          <Form />
        </ProviderJotaiContextSwap>
      </NavigationContainer>
    </RawIntlProvider>,
  )
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test('a limit order that can be reviewed isn’t asked about again beneath the finger', async () => {
  await setPrice('4')
  await pass(1000)
  await act(() => store.set(swapFromTokenAmountAtom(), { value: '1', isInput: true }))
  await pass(200)
  await setPrice('5')
  await pass(400)
  expect([prices, canReview()]).toEqual([['5'], true])
  await pass(1000)
  expect(prices).toEqual(['5'])

  // There and back, within the time that a price has to stand still.
  await setPrice('6')
  expect(canReview()).toBe(false)
  await pass(200)
  await setPrice('5')
  await pass(400)
  expect([prices, canReview()]).toEqual([['5'], true])
})

test('a limit order at the market’s price can be reviewed while that moves, and no other', async () => {
  await moveMarket('4')
  await act(() => store.set(swapFromTokenAmountAtom(), { value: '1', isInput: true }))
  await pass(400)
  expect([prices, canReview()]).toEqual([['4'], true])
  await moveMarket('5')
  for (let at = 0; at < 500; at += 20) {
    expect(canReview()).toBe(true)
    await pass(20)
  }
  expect(prices).toEqual(['4', '5'])

  await setPrice('9')
  expect(canReview()).toBe(false)
  await pass(400)
  expect([prices.at(-1), canReview()]).toEqual(['9', true])
  // Back at the market, the offer of before is of another price until the next one is there.
  await setPrice(undefined)
  for (let at = 0; at < 400; at += 20) {
    expect(canReview()).toBe(false)
    await pass(20)
  }
  expect([prices.at(-1), canReview()]).toEqual(['5', true])
})

test('nothing can be reviewed while the account that receives is being read', async () => {
  await act(() => store.set(swapAccountsAtom(), { [FROM]: owner('0xme'), [TO]: owner() }))
  await act(() => store.set(swapFromTokenAmountAtom(), { value: '1', isInput: true }))
  await setPrice('5')
  await pass(400)
  expect(screen.getByRole('button').getAttribute('aria-busy')).toBe('true')
  await act(() => store.set(swapAccountsAtom(), { [FROM]: owner('0xme'), [TO]: owner('0xme') }))
  await pass(400)
  expect(canReview()).toBe(true)
})

test('nothing lacks behind the review of an order that took the balance', async () => {
  await act(() => store.set(swapFromTokenAmountAtom(), { value: '1', isInput: true }))
  await act(() => store.set(swapIsReviewedAtom(), true))
  await act(() => store.set(swapSelectedFromTokenBalanceAtom(), '0.1'))
  await setPrice('5')
  expect(screen.queryByText('Insufficient balance')).toBeNull()
  await act(() => store.set(swapIsReviewedAtom(), false))
  expect(screen.queryByText('Insufficient balance')).not.toBeNull()
})
