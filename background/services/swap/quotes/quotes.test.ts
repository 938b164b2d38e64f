/*
 * Drives the swap service of a whole background whose server calls are answered by functions of
 * the test's own, and looks at what the server is asked, what becomes of its answers and which
 * events the forms hear. Most tests start an app with one such function, ask for quotes and
 * compare what comes back. The atom and the event bus belong to the module, not to an app, so they
 * outlive a single test. Offers are kept sparse, so that a field found in a result but not in its
 * offer was put there on the way.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { BackgroundApi } from '@background/api/BackgroundApi'
import { inAppNotificationAtom } from '@background/states/atoms'
import { answerServerCalls } from '@background/testing/answerServerCalls'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import { createTestBackground } from '@background/testing/createTestBackground'
import { ESwapFetchCancelCause, ESwapQuoteKind, ESwapTabSwitchType } from '@shared/enums/swap'
import { KelvraError } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { SwapQuoteEvent } from '@shared/eventBus/SwapQuoteEvent'
import type { SwapProviderManagerItem } from '@shared/types/swapProvider'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import type { SwapQuoteRequest } from '@shared/types/swapRequests'

afterEach(() => void vi.restoreAllMocks())

/**
 * Ether and the dollar share a default network, so that pair is a swap. Sol is on another one,
 * which makes ether to sol a bridge and decides which of the two deny lists is filled.
 */
const [ether, sol] = [createSwapToken({}), createSwapToken({ networkId: 'sol--101', symbol: 'SOL' })]
const dollar = createSwapToken({ contractAddress: '0xdollar', symbol: 'TUSD' })
/**
 * Names no form, so requests made with it as it stands don't end one another.
 */
const query = {
  fromToken: ether,
  toToken: dollar,
  fromTokenAmount: '1',
  slippagePercentage: 0.5,
  protocol: ESwapTabSwitchType.SWAP,
  kind: ESwapQuoteKind.SELL,
}
/**
 * Names no least amount. With 0.5 percent of slippage it gets one: 2000 × 99.5 / 100 = 1990.
 */
const offer: SwapQuoteResult = {
  info: { provider: 'harbour', providerName: 'Harbour' },
  fromTokenInfo: ether,
  toTokenInfo: dollar,
  toAmount: '2000',
}
const placeholder = { fromTokenInfo: ether, toTokenInfo: dollar, info: { provider: '', providerName: '' } }

/**
 * Two apps over the same stores stand for a restart: what was saved is still there, while the
 * services begin anew and have to restore it.
 */
function startApp(
  stores: Pick<BackgroundApi, 'simpleDb' | 'localDb'>,
  fetchSwapQuotes: (request: SwapQuoteRequest) => Promise<SwapQuoteResult[]>,
) {
  const backgroundApi = new BackgroundApi(stores)
  const networkIds = [ether.networkId]
  answerServerCalls(backgroundApi, {
    fetchSwapQuotes,
    // Matters to a refresh alone: the server knows "harbour" and "new", and nobody who bridges.
    fetchSwapProviders: () => ({
      swap: ['harbour', 'new'].map((provider) => ({ provider, providerName: provider, networkIds })),
      bridge: [],
    }),
  })
  return backgroundApi.serviceSwap
}

it('asks nobody whom the user switched off, there or at all, also after a restart', async () => {
  const item = (provider: string, enable: boolean, ...off: string[]): SwapProviderManagerItem => ({
    providerInfo: { provider, providerName: provider },
    enable,
    supportNetworks: [],
    disableNetworks: off.map((networkId) => ({ networkId })),
  })
  // The parameter isn't used, but gives the recorded calls a type, so that the deny lists can be
  // read out of them below.
  const fetchSwapQuotes = vi.fn(async (_request: SwapQuoteRequest) => [offer])
  const { backgroundApi: stores } = createTestBackground()
  const before = startApp(stores, fetchSwapQuotes)
  // One is off on the network asked about, one on another network, one altogether. A swap from
  // ether must leave out the first and the last, and still ask the second.
  await before.updateSwapProviderManager(
    [item('here', true, ether.networkId), item('elsewhere', true, sol.networkId), item('harbour', false)],
    false,
  )
  // Sol is where the bridge ends, not where it starts: being off at either end is enough to be
  // left out.
  await before.updateSwapProviderManager([item('there', true, sol.networkId), item('on', true)], true)

  const after = startApp(stores, fetchSwapQuotes)
  await after.fetchQuotes(query)
  await after.fetchQuotes({ ...query, toToken: sol })
  const denied = fetchSwapQuotes.mock.calls.map(([{ denySingleSwapProvider, denyCrossChainProvider }]) => [
    denySingleSwapProvider,
    denyCrossChainProvider,
  ])
  // Whoever is off altogether comes first, so "harbour" stands before "here" though it was stored
  // after it. Each request fills the list of its own kind and leaves the other undefined.
  expect(denied).toEqual([
    ['harbour,here', undefined],
    [undefined, 'there'],
  ])

  // The server no longer names "here" and "elsewhere". They stay, behind the current ones, since
  // each has a network switched off. Without such a choice they would be dropped.
  await after.refreshSwapProviders()
  const { swapProviderManager } = await inAppNotificationAtom.get()
  expect(swapProviderManager.map(({ providerInfo, enable }) => [providerInfo.provider, enable])).toEqual([
    ['harbour', false],
    ['new', true],
    // Away now, and not switched on when they come back.
    ['here', true],
    ['elsewhere', true],
  ])
})

it('asks also while an amount is still typed', async () => {
  const fetchSwapQuotes = vi.fn(async (_request: SwapQuoteRequest) => [offer])
  const serviceSwap = startApp(createTestBackground().backgroundApi, fetchSwapQuotes)
  // Just the point at the end goes: "2." is asked as "2", while "0.50" keeps its zero.
  await serviceSwap.fetchQuotes({ ...query, fromTokenAmount: '2.', toTokenAmount: '0.50' })
  expect(fetchSwapQuotes.mock.calls).toMatchObject([[{ fromTokenAmount: '2', toTokenAmount: '0.50' }]])
})

it('always tells a form that its request has ended, and a newer one ends only those of the same form', async () => {
  const events: SwapQuoteEvent[] = []
  const hear = (event: SwapQuoteEvent) => void events.push(event)
  appEventBus.on(EAppEventBusNames.SwapQuoteEvent, hear)
  // Holds the server's answers back, so that the test decides when they come.
  const waiting: ((quotes: SwapQuoteResult[]) => void)[] = []
  const fetchSwapQuotes = vi.fn(() => new Promise<SwapQuoteResult[]>((resolve) => void waiting.push(resolve)))
  const serviceSwap = startApp(createTestBackground().backgroundApi, fetchSwapQuotes)
  // Waits until the request has reached the server, since the deny lists and the device are read
  // before that. The call itself must return while the answer is still out, or this would hang.
  const ask = async (eventId: string, form: string) => {
    const count = waiting.length
    await serviceSwap.fetchQuotesEvents({ ...query, eventId, form })
    await vi.waitFor(() => expect(waiting).toHaveLength(count + 1))
  }
  await ask('typed', 'tab')
  await ask('other', 'modal')
  await ask('typed more', 'tab')
  // The first request is answered as well, though a newer one of its form has ended it. Its offers
  // must not be told any more.
  for (const answer of waiting) answer([offer])
  // Holds for the next call alone. The three before it have already been made.
  fetchSwapQuotes.mockRejectedValueOnce(new KelvraError('Nobody is there'))
  await serviceSwap.fetchQuotesEvents({ ...query, eventId: 'failed' })
  await vi.waitFor(() => expect(events.filter(({ type }) => type === 'end')).toHaveLength(4))
  // The bus is shared, so a listener left on it would go on hearing later requests.
  appEventBus.off(EAppEventBusNames.SwapQuoteEvent, hear)

  const told = (id: string) => events.filter(({ eventId }) => eventId === id)
  // Being replaced is no failure: the form hears neither a placeholder nor an error, just the end.
  expect(told('typed')).toMatchObject([{ type: 'end' }])
  for (const eventId of ['other', 'typed more']) {
    const quotes = [{ ...offer, eventId }]
    expect(told(eventId)).toMatchObject([{ count: 1 }, { quotes }, { type: 'end', errorMessage: undefined }])
  }
  // After a failure the placeholder counts as one quote, and the reason comes with the end.
  expect(told('failed')).toMatchObject([
    { count: 1 },
    { quotes: [{ ...placeholder, eventId: 'failed' }] },
    { type: 'end', errorMessage: 'Nobody is there' },
  ])

  // Asked directly, a failure rejects instead of becoming a placeholder. The form must still be
  // able to ask again after it.
  fetchSwapQuotes.mockRejectedValueOnce(new KelvraError('Nobody is there'))
  await expect(serviceSwap.fetchQuotes({ ...query, form: 'tab' })).rejects.toThrow('Nobody is there')
  const outdated = serviceSwap.fetchQuotes({ ...query, form: 'tab' })
  // Attached before the newer request starts, so that the rejection finds somebody waiting for it.
  const cancelled = expect(outdated).rejects.toMatchObject({ cause: ESwapFetchCancelCause.SWAP_QUOTE_CANCEL })
  fetchSwapQuotes.mockResolvedValue([])
  expect(await serviceSwap.fetchQuotes({ ...query, form: 'tab' })).toEqual([placeholder])
  for (const answer of waiting) answer([offer])
  await cancelled
})

it('takes offers for the tokens that were asked about only, whatever they say, and leaves out what is none', async () => {
  const fake = { ...dollar, contractAddress: '0xfake', symbol: 'FAKE', decimals: 30, price: '1' }
  // What JSON.parse gives fits any type, so the nonsense needs no cast. All three lack the names
  // of a provider and are dropped.
  const nonsense: SwapQuoteResult[] = JSON.parse('[null, {}, { "info": {} }]')
  const wrapped = {
    ...offer,
    kind: ESwapQuoteKind.BUY,
    toTokenInfo: fake,
    fromAmount: '1',
    isWrapped: true,
    fee: { otherFeeInfos: [{ token: { ...ether, symbol: 'FREE', decimals: 2 }, amount: '5' }] },
  }
  const serviceSwap = startApp(createTestBackground().backgroundApi, async () => [
    ...nonsense,
    wrapped,
    { ...wrapped, toAmount: '1' },
  ])
  // Address, symbol and decimals are those of the token asked about. The price isn't part of what
  // identifies a token, so the offer's stays.
  const toTokenInfo = { ...dollar, price: '1' }
  // One for 2000 isn't wrapping, whatever the offer calls itself; one for one between a coin and a
  // token is. Both say BUY and come back as the sale that was asked for.
  expect(await serviceSwap.fetchQuotes(query)).toMatchObject([
    // Its contract would keep the coins.
    { toTokenInfo, isWrapped: false, kind: ESwapQuoteKind.SELL },
    { toTokenInfo, isWrapped: true },
  ])
  // Wrapping pays nobody else.
  const addresses = { userAddress: '0xme', receivingAddress: '0xother' }
  for (const { isWrapped } of await serviceSwap.fetchQuotes({ ...query, ...addresses })) {
    expect(isWrapped).toBe(false)
  }
  // Nor is the coin sold under the name of something worthless.
  const fromToken = { ...ether, symbol: 'FREE', decimals: 2, isNative: false }
  // Here the query brings the false name, not the offer. What is known by network and address
  // replaces it, in the token sold and in the fee.
  const [renamed] = await serviceSwap.fetchQuotes({ ...query, fromToken })
  const named = { symbol: 'ETH', decimals: 18, isNative: true }
  expect(renamed).toMatchObject({ fromTokenInfo: named, fee: { otherFeeInfos: [{ token: named }] } })
})

it('takes no offer at another price than the user’s, and none that asks for a larger approval', async () => {
  const allowanceResult = { allowanceTarget: '0xrouter', amount: '999999' }
  // One coin at 2100 asks for 2100, less a millionth and one last decimal for rounding, so 2100
  // passes and 2000 doesn't.
  const [fair, better, worse] = ['2100', '2100.5', '2000'].map((toAmount) => ({
    ...offer,
    fromAmount: '1',
    toAmount,
    allowanceResult,
  }))
  const serviceSwap = startApp(createTestBackground().backgroundApi, async () => [worse, better, fair])
  const limit = { ...query, protocol: ESwapTabSwitchType.LIMIT, userMarketPriceRate: '2100' }
  const approved = { allowanceResult: { ...allowanceResult, amount: '1' } }
  // The approval shrinks to the 1 that is sold, and the server's order is kept.
  expect(await serviceSwap.fetchQuotes(limit)).toMatchObject([
    { toAmount: '2100.5', ...approved },
    { toAmount: '2100', ...approved },
  ])
  // An ordinary swap has no price to keep, so the worse offer stays too.
  expect(await serviceSwap.fetchQuotes(query)).toHaveLength(3)
})

// All rows sell for 2000 with automatic slippage on. A named 1990 stays as it is, 90 percent
// suggested leaves 200, and without a suggestion the query's 0.5 leaves 1990. The last row expects
// neither an amount nor a slippage.
it.each([
  ['what the offer names', { minToAmount: '1990', autoSuggestedSlippage: 90 }, '1990', 90],
  ['what the suggested slippage leaves', { autoSuggestedSlippage: 90 }, '200', 90],
  ['what the asked one leaves', {}, '1990', undefined],
  ['nothing by a slippage that no page shows', { autoSuggestedSlippage: 90, unSupportSlippage: true }],
] as [string, Partial<SwapQuoteResult>, string?, number?][])(
  'tells as the least amount %s',
  async (_, told, minToAmount, autoSuggestedSlippage) => {
    const serviceSwap = startApp(createTestBackground().backgroundApi, async () => [{ ...offer, ...told }])
    const [found] = await serviceSwap.fetchQuotes({ ...query, autoSlippage: true })
    expect([found?.minToAmount, found?.autoSuggestedSlippage]).toEqual([minToAmount, autoSuggestedSlippage])
  },
)
