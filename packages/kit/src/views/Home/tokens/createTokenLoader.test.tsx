/*
 * Drives the loader against a real jotai store and the real token list actions, while the
 * background's answers are replaced, so that a test decides what was known and when a network
 * answers. `setUp` joins these and returns readers for what a page would show, next to the calls a
 * page would make. Several tests keep the resolve function of a pending answer, to let it come
 * late or after a check of the state in between.
 */
import { createStore } from 'jotai'
import { expect, test, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { AccountWorth } from '@kit/states/jotai/contexts/accountOverview'
import { ContextJotaiActionsTokenList } from '@kit/states/jotai/contexts/tokenList/actions'
import { silentNetworksAtom, tokenListAtom, tokenListStateAtom } from '@kit/states/jotai/contexts/tokenList'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { AccountToken, AccountTokenListPart } from '@shared/types/serverToken'
import { createTokenLoader } from './createTokenLoader'

const networkId = 'evm--1'

/** Stands in for what the service knows, and for what the network answers. */
function answerWith(answers: {
  known: (accountId: string) => object
  fresh: (accountId: string) => Promise<object>
}) {
  // Calls on the proxy's services arrive here as a key and a query, so one spy covers them.
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (key, query) => {
    // `Object(undefined)` is `{}`, so a call without a query can be taken apart as well.
    const { accountId } = Object(query)
    // Whatever isn't a fresh fetch gets the `known` object, so that has to serve each of the other
    // readers.
    return key === 'serviceToken.fetchAccountTokens' ? answers.fresh(accountId) : answers.known(accountId)
  })
}

const tokenOf = (symbol: string): AccountToken => ({
  $key: symbol,
  networkId,
  address: symbol,
  name: symbol,
  symbol,
  decimals: 18,
  logoURI: '',
  isNative: false,
  riskLevel: 0,
})
/**
 * The worth equals the number of symbols: `partOf('a', 'b')` is worth '2', and an empty part '0'.
 */
const partOf = (...symbols: string[]): AccountTokenListPart => ({
  data: symbols.map(tokenOf),
  map: {},
  keys: symbols.join(),
  fiatValue: `${symbols.length}`,
})
const answer = (...symbols: string[]) => ({
  tokens: partOf(...symbols),
  smallBalanceTokens: partOf(),
  riskTokens: partOf(),
})

function setUp() {
  const store = createStore()
  const actions = new ContextJotaiActionsTokenList()
  const worths: AccountWorth[] = []
  const loader = createTokenLoader({
    lists: {
      // Run with the store's own setter, so no component has to be rendered.
      clearNetworkTokens: () => actions.clearNetworkTokens.call(store.set),
      replaceNetworkTokens: (known) => actions.replaceNetworkTokens.call(store.set, known),
      refreshNetworkTokens: (tokens) => actions.refreshNetworkTokens.call(store.set, tokens),
      updateTokenListState: (state) => actions.updateTokenListState.call(store.set, state),
      updateSilentNetworks: (networkIds) => actions.updateSilentNetworks.call(store.set, networkIds),
    },
    showWorth: (worth) => worths.push(worth),
  })
  const subjectOf = (accountId: string, shownNetworkId = networkId) => ({
    account: { accountId, networkId: shownNetworkId, walletId: 'watching', mergesDeriveTypes: false },
    currency: 'usd',
  })
  let subject = subjectOf('')
  const reload = () => loader.load(subject.account)
  return {
    worth: () => worths.at(-1),
    shown: () => store.get(tokenListAtom()).tokens.map(({ symbol }) => symbol),
    state: () => store.get(tokenListStateAtom()),
    silent: () => store.get(silentNetworksAtom()),
    // Keeps the order a page has to keep: the subject is prepared first, then loaded. `reload`
    // skips the preparing and so leaves the lists in place.
    load: (accountId: string, shownNetworkId?: string) => {
      subject = subjectOf(accountId, shownNetworkId)
      loader.prepare(subject)
      return reload()
    },
    reload,
    // A new object around the same account and currency, which `prepare` has to take for a return
    // and not for a change.
    comeBack: () => loader.prepare({ ...subject }),
    end: loader.end,
  }
}

const known = (symbols: string[]) => ({
  tokenList: symbols.map(tokenOf),
  smallBalanceTokenList: [],
  riskyTokenList: [],
  tokenListMap: {},
  tokenListValue: '7',
  accountId: '',
  networkId,
})

test('what was known is shown at once, and nothing of an account that was left', async () => {
  const { load, reload, end, shown, worth, state } = setUp()
  const answers: Record<string, (tokens: ReturnType<typeof answer>) => void> = {}
  answerWith({
    known: (accountId) => known(accountId === 'first' ? ['old'] : []),
    fresh: (accountId) => new Promise((resolve) => (answers[accountId] = resolve)),
  })

  // Not awaited: this load hangs until the test resolves its answer, long after the account was
  // left.
  const first = load('first')
  await vi.waitFor(() => expect(shown()).toEqual(['old']))
  expect([worth(), state()]).toMatchObject([
    { accountId: 'first', worth: { 'first_evm--1': '7' }, initialized: true },
    { initialized: true, isRefreshing: true },
  ])

  // What the first account showed is gone before anything is awaited, as `prepare` empties the
  // lists synchronously.
  const second = load('second')
  expect([shown(), worth(), state().initialized]).toMatchObject([[], { initialized: false }, false])
  await vi.waitFor(() => expect(answers.second).toBeDefined())
  // Comes while the second load is the newest, so it must change neither the rows nor the worth.
  answers.first(answer('late'))
  answers.second(answer('a', 'b'))
  await Promise.all([first, second])
  expect(shown()).toEqual(['a', 'b'])
  expect(worth()).toMatchObject({ accountId: 'second', worth: { 'second_evm--1': '2' }, initialized: true })

  // With the used resolver gone, the wait below ends only when the reload has made its own
  // request.
  delete answers.second
  const last = reload()
  await vi.waitFor(() => expect(answers.second).toBeDefined())
  end()
  answers.second(answer('late'))
  await last
  // The refreshing state was ended by `end` itself, as a load that is no longer the newest leaves
  // it alone.
  expect([shown(), state().isRefreshing]).toEqual([[], false])
})

test('what a new account has is unknown until its first addresses are asked about', async () => {
  const { load, reload, worth, state } = setUp()
  let accountsInfo: object[] = []
  let tell = (_tokens: object) => {}
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (key) => {
    if (key === 'serviceAllNetwork.getAllNetworkAccountsWithEnabledNetworks') return { accountsInfo }
    if (key === 'serviceToken.fetchAccountTokens') return new Promise((resolve) => (tell = resolve))
    return known([])
  })
  // There are no addresses yet and so nobody to ask: this load ends at once and counts as
  // initialized.
  await load('new', presetNetworksMap.zodoradaz.id)
  accountsInfo = [{ accountId: 'new', networkId, apiAddress: '0x1' }]
  const loading = reload()
  // The accounts went from none to `new_evm--1`, so what is known is read again. It is empty,
  // which takes both states back to unknown until the network answers.
  await vi.waitFor(() => expect([state().initialized, worth()?.initialized]).toEqual([false, false]))
  tell(answer('a'))
  await loading
  expect([state().initialized, worth()?.initialized]).toEqual([true, true])
})

test('without any answer nothing is said of what an account is worth', async () => {
  const { load, worth, state } = setUp()
  answerWith({ known: () => known([]), fresh: () => Promise.reject(new Error('offline')) })
  await expect(load('first')).rejects.toThrow('offline')
  // The worth stays unknown, yet the list counts as initialized, so that a page can show the
  // failure in place of a skeleton.
  expect([worth()?.initialized, state().initialized]).toEqual([false, true])
})

test('what is shown of a network counts as old while it does not answer', async () => {
  const { load, reload, comeBack, shown, silent } = setUp()
  let fresh = () => Promise.reject<object>(new Error('gone'))
  answerWith({ known: () => known(['old']), fresh: () => fresh() })
  await expect(load('first')).rejects.toThrow('gone')
  // Old rows stay after a failure, with their network named as silent.
  expect([shown(), silent()]).toEqual([['old'], [networkId]])

  fresh = async () => answer('new')
  await reload()
  // Had this emptied the lists, the rows just loaded would be missing below.
  comeBack()
  expect([shown(), silent()]).toEqual([['new'], []])

  // The interval alone is faked; promises and timeouts go on as usual.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  let tell = (_tokens: object) => {}
  fresh = () => new Promise((resolve) => (tell = resolve))
  const slow = reload()
  // The one timer is the loader's interval. Moving the clock before it exists would have no
  // effect.
  await vi.waitFor(() => expect(vi.getTimerCount()).toBe(1))
  vi.advanceTimersByTime(5000)
  // Named after five seconds although the request is still open; the answer below takes the name
  // away again.
  expect(silent()).toEqual([networkId])
  tell(answer('new'))
  await slow
  expect(silent()).toEqual([])
  // An interval left behind would go on after the load has ended.
  expect(vi.getTimerCount()).toBe(0)
  vi.useRealTimers()
})

test('the worth names the accounts that hold something without a price, for as long as it has none', async () => {
  const { load, reload, worth } = setUp()
  let price = '0'
  // The balance is 5 throughout and only the price changes. The token is among the small balances,
  // which shows that these count for `partKeys` too.
  const valued = () => {
    const value = { price, price24h: 0, balance: '5', balanceParsed: '5', fiatValue: price }
    return { ...answer(), smallBalanceTokens: { ...partOf('a'), map: { a: value } } }
  }
  answerWith({ known: () => known([]), fresh: async () => valued() })
  await load('first')
  expect(worth()?.partKeys).toEqual(['first_evm--1'])
  price = '2'
  await reload()
  // The key has to go once there is a price, and not stay from the load before.
  expect(worth()?.partKeys).toEqual([])
})
