/*
 * Runs the token list functions against real jotai stores and reads the atoms back. One group
 * drives the merging function directly with a store's `get` and `set`; the other goes through the
 * per-network functions, which are asynchronous. Small builders make tokens and value maps that
 * share `$key`, and most expectations compare the joined keys, so they check the order of rows as
 * well as their presence. Each test creates a store of its own.
 */
import { createStore } from 'jotai'
import { describe, expect, it, vi } from 'vitest'
import type { AccountToken, AccountTokenMap, AccountTokenValue } from '@shared/types/serverToken'
import * as atoms from './atoms'
import { clearNetworkTokens, refreshNetworkTokens } from './networkTokens'
import { refreshTokenList, type TokenListRefresh } from './refreshTokenList'

const token = ($key: string, fields: Partial<AccountToken> = {}): AccountToken => ({
  $key,
  networkId: 'evm--1',
  address: $key,
  name: $key,
  symbol: $key,
  decimals: 18,
  logoURI: '',
  isNative: false,
  riskLevel: 0,
  ...fields,
})
/**
 * With a price of 1, one string serves as both balance and fiat value: '5' is five tokens worth 5.
 */
const value = (fiatValue: string): AccountTokenValue => ({
  price: 1,
  price24h: 0,
  balance: fiatValue,
  balanceParsed: fiatValue,
  fiatValue,
})
const worth = (values: Record<string, string>): AccountTokenMap =>
  Object.fromEntries(Object.entries(values).map(([$key, fiatValue]) => [$key, value(fiatValue)]))
const keysOf = (tokens: AccountToken[]) => tokens.map(({ $key }) => $key).join(' ')

describe('refreshTokenList', () => {
  const setUp = () => {
    const { get, set } = createStore()
    return {
      refresh: (refreshed: TokenListRefresh) => refreshTokenList(get, set, refreshed),
      main: () => get(atoms.tokenListAtom()),
      small: () => get(atoms.smallBalanceTokenListAtom()),
      smallValue: () => get(atoms.smallBalanceTokensFiatValueAtom()),
    }
  }

  // The second refresh carries the known name '1', so its 'c' is dropped. Of the two tokens with
  // key 'a' the first one stays, which is why 'again' doesn't show up.
  it('replaces the list only by data that has another name', () => {
    const { refresh, main } = setUp()
    refresh({ keys: '1', tokens: [token('a'), token('b'), token('a', { name: 'again' })] })
    refresh({ keys: '1', tokens: [token('c')] })
    expect(main()).toEqual({ keys: '1', tokens: [token('a'), token('b')] })
  })

  // Worth 10 and 2, 'big' and 'a' lead. The two zeros tie and follow their `order`, 1 before 2,
  // and 'none', which the map doesn't know, comes last. The row of 'a' that was already listed
  // wins over the new one, so its name stays 'a'. An empty merge returns before it writes, so the
  // keys remain '2'.
  it('merges by value, and by order what has none', () => {
    const { refresh, main } = setUp()
    refresh({ keys: '1', tokens: [token('a'), token('none')] })
    const tokens = [token('zero2', { order: 2 }), token('zero1', { order: 1 }), token('a', { name: 'new' })]
    const map = worth({ a: '2', big: '10', zero1: '0', zero2: '0' })
    refresh({ keys: '2', tokens: [...tokens, token('big')], merge: true, map })
    expect(keysOf(main().tokens)).toBe('big a zero1 zero2 none')
    expect([main().keys, main().tokens[1]?.name]).toEqual(['2', 'a'])
    refresh({ keys: '3', tokens: [], merge: true })
    expect(main().keys).toBe('2')
  })

  // Values run from 1.1 to 52.1, so tokens 52 down to 3 fill the main list. Tokens 2 and 1 are
  // left for the small balances, worth 2.1 + 1.1 = 3.2.
  it('keeps the fifty most valuable in the main list', () => {
    const { refresh, main, small, smallValue } = setUp()
    const names = Array.from({ length: 52 }, (_, at) => `${at + 1}`)
    const map = worth(Object.fromEntries(names.map((name) => [name, `${name}.1`])))
    refresh({ keys: 'x', tokens: names.map((name) => token(name)), merge: true, split: true, map })
    expect([main().tokens.length, main().tokens[0]?.$key]).toEqual([50, '52'])
    expect([keysOf(small().smallBalanceTokens), smallValue()]).toEqual(['2 1', '3.2'])
    // The map is given again because merging reads it without storing it. When splitting, a name
    // is appended to the keys of both lists instead of replacing them: '_x' becomes '_x_y'.
    refresh({ keys: 'y', tokens: [token('3')], merge: true, split: true, map })
    expect([main().keys, small().keys]).toEqual(['_x_y', '_x_y'])
  })
})

describe('refreshNetworkTokens', () => {
  // The aggregate map is left out entirely unless an asset value is given.
  const answer = (networkId: string, values: Record<string, string>, asset?: string) => ({
    accountId: 'hd-1',
    networkId,
    keys: networkId,
    tokens: Object.keys(values).map(($key) => token($key)),
    map: worth(values),
    ...(asset && { aggregateTokensMap: worth({ asset }) }),
  })

  // Rows are ordered by value across networks: b 5, c 3, a 1. The asset is worth 2 on one network
  // and 4 on the other, 6 together.
  it('shows answers that come together in one write, and leaves rows alone whose values stay', async () => {
    const store = createStore()
    const onChange = vi.fn()
    store.sub(atoms.tokenListAtom(), onChange)
    // All calls start before the first of them is awaited, which is what makes the answers come
    // together.
    const refresh = (...answers: ReturnType<typeof answer>[]) =>
      Promise.all(answers.map((one) => refreshNetworkTokens(store.get, store.set, one)))

    await refresh(answer('1', { a: '1', b: '5' }, '2'), answer('2', { c: '3' }, '4'))
    expect(onChange).toHaveBeenCalledTimes(1)
    expect(keysOf(store.get(atoms.tokenListAtom()).tokens)).toBe('b c a')
    // Kept so that `toBe` below can compare identity: an unchanged value must remain the same
    // object, not merely an equal one.
    const known = store.get(atoms.tokenListMapAtom())

    // Once more from one network: nothing counts twice, and what is gone goes.
    await refresh(answer('1', { a: '1' }, '2'))
    expect(keysOf(store.get(atoms.tokenListAtom()).tokens)).toBe('c a')
    expect(store.get(atoms.aggregateTokensMapAtom()).asset?.fiatValue).toBe('6')
    expect(store.get(atoms.tokenListMapAtom()).a).toBe(known.a)
  })

  // The account is cleared while its answer is still under way. Awaiting the answer afterwards
  // gives a late write the chance to happen before the list is checked.
  it('shows nothing of an account that was left', async () => {
    const { get, set } = createStore()
    const late = refreshNetworkTokens(get, set, answer('1', { a: '1' }))
    clearNetworkTokens(get, set)
    await late
    expect(get(atoms.tokenListAtom()).tokens).toEqual([])
  })
})
