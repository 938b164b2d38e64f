/*
 * Drives the swap actions against a jotai store and reads the outcome back from its atoms, with
 * the calls to the background replaced by mocks. Requests for quotes are recorded, and a test
 * answers them by hand: through quoteEventHandler with the id of the request, or through
 * answerSilently for those that run unseen. The clock is faked, so a refresh comes when a test
 * moves the time. The store and the recorded requests are made anew before each test.
 */
import { createStore, type Getter, type Setter } from 'jotai'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { swapDefaultSetTokens } from '@shared/constants/swapTokens'
import {
  ESwapDirectionType,
  ESwapQuoteKind,
  ESwapSlippageSegmentKey,
  ESwapTabSwitchType,
} from '@shared/enums/swap'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { SwapNetwork } from '@shared/types/swapNetwork'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import type { SwapToken } from '@shared/types/swapToken'
import { swapLoadAllNetworkTokenList } from './allNetworkTokens'
import * as atoms from './atoms'
import { forgetValues } from './forgetValues'
import { needChangeToken } from './needChangeToken'
import { quoteAction, quoteEventHandler } from './quotes'
import {
  alternationToken,
  loadSwapSelectTokenDetail,
  selectFromToken,
  selectToToken,
  swapForWrapped,
  swapTypeSwitchAction,
  tokenListFetchAction,
} from './tokens'

const { eth, localtest, localsol } = presetNetworksMap

/**
 * The address is made from the symbol, so two calls with the same symbol and network give the same
 * token, and another symbol gives another one.
 */
const token = (symbol: string, networkId = eth.id, isNative = false): SwapToken => ({
  networkId,
  contractAddress: isNative ? '' : `0x${symbol}`,
  symbol,
  name: symbol,
  decimals: 18,
  isNative,
  logoURI: '',
  networkLogoURI: '',
})
const coin = token('ETH', eth.id, true)
const dollar = token('USD')

/**
 * The paid amount stays 1 even where a test types 2, so the tests tell offers apart by toAmount.
 */
const offer = (provider: string, toAmount: string): SwapQuoteResult => ({
  info: { provider, providerName: provider },
  fromTokenInfo: coin,
  toTokenInfo: dollar,
  fromAmount: '1',
  toAmount,
})

const slippageItem = { key: ESwapSlippageSegmentKey.AUTO, value: 0.5 }

/** The latest request that went out, and the way to answer silent ones. */
let requests: { eventId?: string; kind?: string; fromTokenAmount?: string }[]
/**
 * Holds the resolver of the latest fetchQuotes call, so it must be called after that request went
 * out. Given a rejected promise, it makes the request fail.
 */
let answerSilently: (quotes: SwapQuoteResult[] | Promise<never>) => void
let get: Getter
let set: Setter

beforeEach(() => {
  vi.useFakeTimers()
  requests = []
  // Service calls arrive here under their dotted name. A request for quote events is recorded and
  // returns at once, since its offers come through quoteEventHandler.
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name, ...args) => {
    if (name === 'serviceSwap.fetchQuotesEvents') requests.push(args[0] as (typeof requests)[number])
    // Stays pending until the test answers, which leaves time to change something while the
    // request is under way.
    if (name === 'serviceSwap.fetchQuotes') return new Promise((resolve) => (answerSilently = resolve))
    return undefined
  })
  const store = createStore()
  ;({ get, set } = store)
  set(atoms.swapSelectFromTokenAtom(), coin)
  set(atoms.swapSelectToTokenAtom(), dollar)
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/**
 * Types an amount to pay and asks for offers. The returned id is that of the last recorded
 * request, which is an older one if this amount led to none.
 */
const type = async (value: string, more: { requote?: boolean; kind?: ESwapQuoteKind } = {}) => {
  set(atoms.swapFromTokenAmountAtom(), { value, isInput: true })
  quoteAction(get, set, { slippageItem, kind: ESwapQuoteKind.SELL, ...more })
  // Runs the timers that are due now and the promises waiting on them, so that the request is
  // recorded before its id is read.
  await vi.advanceTimersByTimeAsync(0)
  return requests.at(-1)?.eventId ?? ''
}
const shown = () => get(atoms.swapQuoteListAtom()).map(({ toAmount }) => toAmount)

describe('offers', () => {
  it('for one pair never stand beside another', async () => {
    const eventId = await type('1')
    quoteEventHandler(get, set, { eventId, type: 'quotes', quotes: [offer('a', '100')] })
    expect(shown()).toEqual(['100'])
    // GOLD is on the coin's network, so the paid side stays as it is. The list is emptied by
    // fitPair, before any new offer is there to replace the old one.
    await selectToToken(get, set, token('GOLD'))
    expect(shown()).toEqual([])
  })

  it('are those of the last amount, whatever else still arrives', async () => {
    const first = await type('1')
    const second = await type('2')
    // This answer belongs to the amount 1 but comes after 2 was typed, and the next event has an
    // id that no request here was given. Neither may fill the list.
    quoteEventHandler(get, set, { eventId: first, type: 'quotes', quotes: [offer('a', '100')] })
    quoteEventHandler(get, set, { eventId: 'of another form', type: 'quotes', quotes: [offer('a', '1')] })
    expect(shown()).toEqual([])
    quoteEventHandler(get, set, { eventId: second, type: 'count', count: 1 })
    quoteEventHandler(get, set, { eventId: second, type: 'quotes', quotes: [offer('a', '200')] })
    // One offer was announced and one has come, yet the lock holds until the end event.
    expect([shown(), get(atoms.swapQuoteActionLockAtom()).actionLock]).toEqual([['200'], true])
    quoteEventHandler(get, set, { eventId: second, type: 'end' })
    expect(get(atoms.swapQuoteFetchingAtom())).toBe(false)
    expect(get(atoms.swapQuoteActionLockAtom()).actionLock).toBe(false)
  })

  it.each([
    ['who pays', { address: '0xother', accountId: 'other' }],
    ['who receives', { receivingAddress: '0xother' }],
    ['how far the price may move', { slippageItem: { key: ESwapSlippageSegmentKey.CUSTOM, value: 1 } }],
  ])('go with a change of %s, and with nothing else', async (_what, change) => {
    const eventId = await type('1')
    quoteEventHandler(get, set, { eventId, type: 'quotes', quotes: [offer('a', '100')] })
    // The same amount and slippage keep the offer. This shows that it is the change below, and not
    // a repeated call, that empties the list.
    await type('1')
    expect(shown()).toEqual(['100'])
    // Nothing is awaited before the check: the old offers must be gone by the time quoteAction
    // returns.
    quoteAction(get, set, { slippageItem, ...change })
    expect(shown()).toEqual([])
  })

  it('are refreshed unseen, unless another amount was typed meanwhile, and age in the end', async () => {
    const eventId = await type('1')
    quoteEventHandler(get, set, { eventId, type: 'quotes', quotes: [offer('a', '100')] })
    quoteEventHandler(get, set, { eventId, type: 'end' })
    // The silent request has to go out within these 15 seconds after the end event, or there would
    // be nothing to answer.
    await vi.advanceTimersByTimeAsync(15_000)
    answerSilently([offer('a', '101')])
    await vi.advanceTimersByTimeAsync(0)
    expect(shown()).toEqual(['101'])

    await vi.advanceTimersByTimeAsync(15_000)
    // The second silent request is already out for the amount 1 when 2 is typed, so its 102 is an
    // answer to a question that no longer stands.
    await type('2')
    answerSilently([offer('a', '102')])
    await vi.advanceTimersByTimeAsync(0)
    expect(shown()).not.toContain('102')

    quoteEventHandler(get, set, { eventId: requests.at(-1)?.eventId ?? '', type: 'end' })
    // Six rounds make 90 seconds without a new amount. In a round that sends no request,
    // answerSilently is a resolver already used, and calling it again does nothing.
    for (let times = 0; times < 6; times += 1) {
      await vi.advanceTimersByTimeAsync(15_000)
      answerSilently([offer('a', '200')])
    }
    expect(get(atoms.swapShouldRefreshQuoteAtom())).toBe(true)
  })

  it('stay while nobody can be asked for newer ones, and say so until somebody answers', async () => {
    const eventId = await type('1')
    quoteEventHandler(get, set, { eventId, type: 'quotes', quotes: [offer('a', '100')] })
    quoteEventHandler(get, set, { eventId, type: 'end' })
    const refresh = async (quotes?: SwapQuoteResult[]) => {
      await vi.advanceTimersByTimeAsync(15_000)
      // Resolving with a rejected promise rejects the mocked call itself, just as a lost
      // connection would.
      answerSilently(quotes ?? Promise.reject(new Error('No connection')))
      await vi.advanceTimersByTimeAsync(0)
      return [shown(), get(atoms.swapQuoteErrorAtom())]
    }
    expect(await refresh()).toEqual([['100'], 'Error: No connection'])
    // This answer can be given because a failed refresh is followed by another one 15 seconds
    // later; success then clears the error.
    expect(await refresh([offer('a', '101')])).toEqual([['101'], undefined])
  })

  it('aren’t asked for without an amount, and follow the side that has one', async () => {
    await type('1')
    // Empty, zero and unreadable amounts count alike: the one request is still that for 1, its
    // offers are gone and the lock is open.
    for (const nothing of ['', '0', 'x']) await type(nothing)
    expect([requests.length, shown(), get(atoms.swapQuoteActionLockAtom()).actionLock]).toEqual([
      1,
      [],
      false,
    ])
    set(atoms.swapToTokenAmountAtom(), { value: '5', isInput: true })
    // The helper passes SELL, but the amount stands on the received side, so the request has to go
    // out as BUY.
    await type('', { requote: true })
    expect(requests.at(-1)?.kind).toBe(ESwapQuoteKind.BUY)
  })
})

it('the balance is never that of another account, however late it comes', async () => {
  const answers: Record<string, (tokens: object[]) => void> = {}
  // The resolvers are kept by account, so that the test can choose the order in which the accounts
  // are answered.
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(
    (_name, asked) => new Promise((answer) => (answers[String(Object(asked).accountId)] = answer)),
  )
  // The address has to be given: without one, loadSwapSelectTokenDetail leaves the balance
  // undefined whatever the answer says.
  const load = (accountId: string) =>
    loadSwapSelectTokenDetail(get, set, ESwapDirectionType.FROM, { accountId, address: accountId })
  const answer = async (accountId: string, balanceParsed: string) => {
    answers[accountId]?.([{ ...coin, balanceParsed }])
    await vi.advanceTimersByTimeAsync(0)
    return get(atoms.swapSelectedFromTokenBalanceAtom())
  }
  void load('rich')
  expect(await answer('rich', '100')).toBe('100')
  void load('rich')
  void load('poor')
  // No answer has come yet. The balance went as soon as the owner in swapBalanceOwnersAtom changed
  // from rich to poor.
  expect(get(atoms.swapSelectedFromTokenBalanceAtom())).toBeUndefined()
  // The elements are evaluated in order: poor gets 1, then the late 100 for rich is dropped
  // because the owner is poor by now, and 1 stays.
  expect([await answer('poor', '1'), await answer('rich', '100')]).toEqual(['1', '1'])
})

it('values in another currency go, and don’t come late', async () => {
  let tell = (_tokens: SwapToken[]) => {}
  const answer = async () => {
    tell([{ ...coin, price: '3000', fiatValue: '3000', balanceParsed: '1' }])
    await vi.advanceTimersByTimeAsync(0)
  }
  // The accounts are told at once and any other request waits for tell, so each load can be halted
  // just before its values arrive.
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name) =>
    name === 'serviceSwap.getSupportSwapAllAccounts'
      ? { accountIdKey: 'me', swapSupportAccounts: [{ networkId: eth.id, apiAddress: '0xme' }] }
      : new Promise((resolve) => (tell = resolve)),
  )
  // The three places where values are kept: the price on the chosen token, the cached lists, and
  // the tokens of all networks for the account.
  const readValues = () => [
    get(atoms.swapSelectFromTokenAtom())?.price,
    Object.values(get(atoms.swapTokenMapAtom()).tokenCatch ?? {}).flatMap(({ data }) => data).length,
    get(atoms.swapAllNetworkTokenListMapAtom()).me?.length,
  ]
  const loads = [
    () => loadSwapSelectTokenDetail(get, set, ESwapDirectionType.FROM, {}),
    () => tokenListFetchAction(get, set, {}),
    () => swapLoadAllNetworkTokenList(get, set, 'me'),
  ]
  const load = async (begin: () => unknown, isLate = false) => {
    void begin()
    await vi.advanceTimersByTimeAsync(0)
    // Forgets while the request is out. The answer that follows was asked for under the old
    // currency and must not be stored.
    if (isLate) forgetValues(get, set)
    await answer()
  }
  for (const begin of loads) await load(begin)
  expect(readValues()).toEqual(['3000', 1, 1])
  for (const begin of loads) await load(begin, true)
  expect(readValues()).toEqual([undefined, 0, undefined])
  // Only the values go; the token itself stays chosen.
  expect(get(atoms.swapSelectFromTokenAtom())?.symbol).toBe('ETH')
})

it('what is told of another token doesn’t take the place of the chosen one', async () => {
  set(atoms.swapSelectToTokenAtom(), dollar)
  const tell = async (told: Partial<SwapToken>) => {
    vi.spyOn(backgroundApiProxy, 'callBackground').mockResolvedValue([{ ...dollar, price: '1', ...told }])
    await loadSwapSelectTokenDetail(get, set, ESwapDirectionType.TO, {})
    return get(atoms.swapSelectToTokenAtom())
  }
  // The addresses differ and neither token is a coin, so nothing of the answer is taken over, not
  // even the price.
  expect(await tell({ contractAddress: '0xfake' })).toEqual(dollar)
  expect(await tell({})).toEqual({ ...dollar, price: '1' })
})

describe('tokens', () => {
  const { SWAP, BRIDGE, LIMIT } = ESwapTabSwitchType
  const testCoin = token('ETH', localtest.id, true)

  it('stand for what goes with the chosen one', () => {
    const propose = (swapTypeSwitchValue: ESwapTabSwitchType, chosen: SwapToken, toToken?: SwapToken) =>
      needChangeToken({ token: chosen, toToken, swapTypeSwitchValue })
    expect(propose(SWAP, coin, testCoin)?.symbol).toBe('USDC')
    expect(propose(SWAP, dollar)?.isNative).toBe(true)
    expect(propose(SWAP, coin, dollar)).toBeUndefined()
    expect(propose(LIMIT, coin)?.symbol).toBe('USDC')
    expect(propose(BRIDGE, testCoin)?.networkId).toBe(localsol.id)
    // The same two tokens got a proposal as a swap above: on different networks they can't be
    // swapped, but they can be bridged, so nothing needs to change here.
    expect(propose(BRIDGE, testCoin, coin)).toBeUndefined()
  })

  it('give way to what can pay for an order, until the user leaves the orders', async () => {
    set(atoms.swapSelectFromTokenAtom(), testCoin)
    set(atoms.swapSelectToTokenAtom(), token('tUSD', localtest.id))
    const payWith = async (tab: ESwapTabSwitchType) => {
      await swapTypeSwitchAction(get, set, tab)
      return get(atoms.swapSelectFromTokenAtom())?.symbol
    }
    // payWithToken puts the wrapped token in the coin's place and remembers the coin in
    // swapReplacedCoinAtom, from which bringCoinBack restores it for the next line.
    expect(await payWith(LIMIT)).toBe('WETH')
    expect(await payWith(SWAP)).toBe('ETH')
  })

  it('never have an order pay with coins, however they change places', async () => {
    const { limitFromToken: wrapped, limitToToken: testDollar } = swapDefaultSetTokens[localtest.id] ?? {}
    // findCounterpart proposes tokens of known networks alone, so without this entry the received
    // side could end up empty.
    set(atoms.swapNetworks(), [{ networkId: localtest.id } as SwapNetwork])
    set(atoms.swapTypeSwitchAtom(), LIMIT)
    for (const paid of [wrapped, testDollar]) {
      for (const change of [alternationToken, selectToToken]) {
        set(atoms.swapSelectFromTokenAtom(), paid)
        set(atoms.swapSelectToTokenAtom(), testCoin)
        // alternationToken ignores the third argument. selectToToken gets the token that is
        // already paid with, which makes the two sides change places as well.
        await change(get, set, paid as SwapToken)
        const pair = [
          get(atoms.swapSelectFromTokenAtom())?.symbol,
          get(atoms.swapSelectToTokenAtom())?.symbol,
        ]
        // With WETH paid, the exchange puts the coin on the paying side, payWithToken turns it
        // into WETH too, and the received WETH is cleared and replaced by tUSD.
        expect(pair).toEqual(['WETH', 'tUSD'])
      }
    }
  })

  it('are received again where they paid before an order took their token', async () => {
    set(atoms.swapNetworks(), [{ networkId: localtest.id } as SwapNetwork])
    set(atoms.swapTypeSwitchAtom(), SWAP)
    set(atoms.swapSelectFromTokenAtom(), testCoin)
    set(atoms.swapSelectToTokenAtom(), token('tUSD', localtest.id))
    await swapTypeSwitchAction(get, set, LIMIT)
    set(atoms.swapFromTokenAmountAtom(), { value: '7', isInput: true })
    // WETH moves to the received side and tUSD pays, so bringCoinBack finds the wrapped token
    // where it looks and puts the coin there.
    alternationToken(get, set)
    expect(get(atoms.swapSelectToTokenAtom())?.symbol).toBe('ETH')
    // No offer has come for it yet.
    expect(get(atoms.swapFromTokenAmountAtom()).value).toBe('7')
  })

  // With tUSD ordered, the change of tab already brings the coin back. With the coin ordered it
  // can't, as the coin stands on the other side, and the two selections have to turn the pair
  // round.
  it.each([testCoin, token('tUSD', localtest.id)])(
    'that an order lacks come by a swap, whatever it was for: $symbol',
    async (ordered) => {
      set(atoms.swapSelectFromTokenAtom(), testCoin)
      await swapTypeSwitchAction(get, set, LIMIT)
      set(atoms.swapSelectToTokenAtom(), ordered)
      set(atoms.swapFromTokenAmountAtom(), { value: '97', isInput: true })
      set(atoms.swapSelectedFromTokenBalanceAtom(), '2')
      set(atoms.swapToAnotherAccountAddressAtom(), { networkId: localtest.id, address: 'friend' })
      await swapForWrapped(get, set)
      expect(get(atoms.swapToAnotherAccountAddressAtom())).toEqual({})
      const [paid, received] = [get(atoms.swapSelectFromTokenAtom()), get(atoms.swapSelectToTokenAtom())]
      const { value } = get(atoms.swapFromTokenAmountAtom())
      // 97 to pay less the 2 at hand leaves 95. swapForWrapped reads both before it changes the
      // pair, since a new paid token clears the balance.
      expect([get(atoms.swapTypeSwitchAtom()), value, paid?.symbol, received?.symbol]).toEqual([
        SWAP,
        '95',
        'ETH',
        'WETH',
      ])
    },
  )

  it('change places when one is chosen for the other side, and never stand on both', async () => {
    // The one network already stands first, so syncNetworksSort returns before it stores anything.
    set(atoms.swapNetworks(), [
      { networkId: eth.id, name: '', symbol: '', shortcode: '', logoURI: '' },
    ] as SwapNetwork[])
    await selectFromToken(get, set, dollar)
    const pair = () => [
      get(atoms.swapSelectFromTokenAtom())?.symbol,
      get(atoms.swapSelectToTokenAtom())?.symbol,
    ]
    // USD was the received token, so choosing it to pay moves the coin across instead of looking
    // for a counterpart.
    expect(pair()).toEqual(['USD', 'ETH'])
    await selectToToken(get, set, token('GOLD'))
    expect(pair()).toEqual(['USD', 'GOLD'])
  })
})

it('a network that is silent keeps its place among the tokens of all', async () => {
  // What each network answers with. An empty list makes the mock throw, while its key still names
  // the network among the supported accounts.
  let owned: Record<string, SwapToken[]> = { [eth.id]: [coin], [localtest.id]: [token('OLD', localtest.id)] }
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name, query) => {
    if (name !== 'serviceSwap.fetchSwapTokens') {
      const swapSupportAccounts = Object.keys(owned).map((networkId) => ({ networkId, apiAddress: '0xme' }))
      return { accountIdKey: 'me', swapSupportAccounts }
    }
    const tokens = owned[Object(query).networkId]
    if (tokens.length === 0) throw new Error('Offline')
    return tokens
  })
  await swapLoadAllNetworkTokenList(get, set, 'me')
  owned = { [eth.id]: [dollar], [localtest.id]: [] }
  await swapLoadAllNetworkTokenList(get, set, 'me')
  const { me = [] } = get(atoms.swapAllNetworkTokenListMapAtom())
  // USD replaces ETH because that network answered anew; OLD is left from the first load, since
  // its network failed in the second.
  expect(me.map(({ symbol }) => symbol)).toEqual(['USD', 'OLD'])
})
