/*
 * Runs the helpers for token lists on small hand-made tokens and values: sorting, merging,
 * limiting, searching and comparing. `token` and `value` fill in what a test doesn't care about,
 * and `keysOf` turns a list into one text, so that an expectation shows its order. Some helpers
 * write into what they are given and others must not, so several tests check identity, copy their
 * input first or call twice.
 */
import { describe, expect, it } from 'vitest'
import { wrappedTokens } from '@shared/constants/swapTokens'
import type { AccountToken, AccountTokenMap, AccountTokenValue } from '@shared/types/serverToken'
import { addTokenValue } from './addTokenValue'
import {
  buildAggregateTokenListData,
  checkIsOnlyOneTokenHasBalance,
  mergeAggregateTokenListMap,
} from './aggregateTokens'
import { checkWrappedTokenPair, equalTokenNoCaseSensitive } from './compareTokens'
import { filterAccountTokenListByLimit } from './filterAccountTokenListByLimit'
import { getFilteredTokenBySearchKey } from './getFilteredTokenBySearchKey'
import { getTokenPriceChangeStyle } from './getTokenPriceChangeStyle'
import { lacksPrice } from './lacksPrice'
import { mergeDeriveTokenList, mergeDeriveTokenListMap } from './mergeDeriveTokens'
import { sortTokensByFiatValue, sortTokensByOrder, sortTokensByPrice, sortTokensCommon } from './sortTokens'
import { buildAggregateTokenConfigKey } from './tokenKeys'

/**
 * The key also serves as address, name and symbol, so a search for any of these finds the token
 * unless `fields` sets them apart.
 */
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
 * With a price of 1, amount and worth are the same number. Tests about missing prices must
 * override both `price` and `balanceParsed`.
 */
const value = (fiatValue: string, fields: Partial<AccountTokenValue> = {}): AccountTokenValue => ({
  price: 1,
  price24h: 0,
  balance: fiatValue,
  balanceParsed: fiatValue,
  fiatValue,
  ...fields,
})

const keysOf = (tokens: { $key: string }[]) => tokens.map(({ $key }) => $key).join(' ')

describe('sorting', () => {
  // `bad` can't be read as a number, and `big` is 2^53 + 1, which a JavaScript number would round
  // to 9007199254740992.
  const map = { five: value('5'), zero: value('0'), bad: value('abc'), big: value('9007199254740993') }

  it('puts the most valuable first, and those of unknown value last', () => {
    const tokens = ['zero', 'missing', 'five', 'bad', 'big'].map(($key) => ({ $key }))
    // The sort works in place and returns the very list it was given, so the next line can look at
    // `tokens` itself.
    expect(sortTokensByFiatValue({ tokens, map })).toBe(tokens)
    expect(keysOf(tokens)).toBe('big five zero missing bad')
    // Unknown values rank below 0 and so come first when ascending. `missing` and `bad` tie and
    // keep their order both ways.
    expect(keysOf(sortTokensByFiatValue({ tokens, map, sortDirection: 'asc' }))).toBe(
      'missing bad zero five big',
    )
  })

  it('counts a missing price as 0 and leaves the given list alone', () => {
    const tokens = ['missing', 'free', 'dear'].map(($key) => ({ $key }))
    const prices = { free: { price: 0 }, dear: { price: 2 } }
    // Unlike an unknown value, a missing price equals a price of 0: the two tie, and `missing`
    // stays ahead because it was given first.
    expect(keysOf(sortTokensByPrice({ tokens, map: prices }))).toBe('dear missing free')
    expect(keysOf(tokens)).toBe('missing free dear')
  })

  it('orders what has no value by its given order', () => {
    const tokens = [
      { $key: 'missing', order: 1 },
      { $key: 'zero2', order: 2 },
      { $key: 'ten' },
      { $key: 'zero1', order: 1 },
    ]
    const tokenListMap = { ten: value('10'), zero1: value('0'), zero2: value('0') }
    // `missing` comes last although its order is 1, since an unknown value ranks below 0 before
    // any order is looked at. The order only settles the tie of the two zeros.
    expect(keysOf(sortTokensCommon({ tokens, tokenListMap }))).toBe('ten zero1 zero2 missing')
    // Relies on the sort above having left `tokens` alone: `missing` and `zero1` share order 1, so
    // the one given first leads. A token without an order goes last.
    expect(keysOf(sortTokensByOrder({ tokens }))).toBe('missing zero1 zero2 ten')
  })
})

describe('merging derivation types', () => {
  it('makes one row of the tokens that ask for it', () => {
    const sourceTokens = [
      { $key: 'btc--0_xpub1_coin', mergeAssets: true },
      { $key: 'btc--0_xpub2_coin', mergeAssets: true },
      { $key: 'btc--0_xpub2_other' },
    ]
    // The middle part of the key, which tells the derivation types apart, is dropped from a merged
    // row. The token without `mergeAssets` keeps its full key.
    expect(keysOf(mergeDeriveTokenList({ sourceTokens, targetTokens: [], mergeDeriveAssets: true }))).toBe(
      'btc--0_coin btc--0_xpub2_other',
    )
    // Without `mergeDeriveAssets` no rows are joined: one target token and three source tokens
    // make 4.
    expect(mergeDeriveTokenList({ sourceTokens, targetTokens: [{ $key: 'a' }] })).toHaveLength(4)
  })

  it('sums their values exactly, and starts again when a type is loaded anew', () => {
    const merge = (sourceMap: AccountTokenMap, targetMap: AccountTokenMap) =>
      mergeDeriveTokenListMap({ sourceMap, targetMap, mergeDeriveAssets: true })
    // Added as JavaScript numbers, 0.1 and 0.2 would give 0.30000000000000004. Only one side has a
    // `frozenBalance`, so a missing one must count as 0.
    const merged = merge({ n_a_coin: value('0.1'), n_b_coin: value('0.2', { frozenBalance: '1' }) }, {})
    expect(merged.n_coin).toMatchObject({
      balance: '0.3',
      fiatValue: '0.3',
      frozenBalance: '1',
      totalBalance: '0',
    })
    // The single types stay in the map beside their sum.
    expect(merged.n_b_coin?.balance).toBe('0.2')
    // The sum is made of the source map alone: neither the former 0.3 nor the 0.2 of the other
    // type is added to the 7.
    expect(merge({ n_a_coin: value('7') }, merged).n_coin?.balance).toBe('7')
  })
})

it('gathers one asset of several networks under an aggregate token', () => {
  const collect = (networkId: string) => {
    // The token says 0xA and the configuration 0xa, so they meet only if the address is normalized
    // before the lookup.
    const usdc = token(`${networkId}_me_0xa`, { networkId, address: '0xA' })
    const configKey = buildAggregateTokenConfigKey({ networkId, tokenAddress: '0xa' })
    return buildAggregateTokenListData({
      networkId,
      networkName: networkId,
      accountId: `account of ${networkId}`,
      token: usdc,
      tokenMap: { [usdc.$key]: value('1') },
      aggregateTokenListMap: {},
      aggregateTokenMap: {},
      aggregateTokenConfigMapRawData: { [configKey]: { commonSymbol: 'USDC', name: 'USD Coin', order: 3 } },
    })
  }
  const [ethereum, polygon] = [collect('evm--1'), collect('evm--137')]
  // The key is taken from the result. The defaults let an empty map fail at the expectations below
  // and not while it is taken apart.
  const [[key = '', aggregate] = []] = Object.entries(ethereum.aggregateTokenListMap)
  expect(aggregate?.commonToken).toMatchObject({ $key: key, networkId: 'aggregate--0', name: 'USD Coin' })
  // The member keeps its own network and gains the account's id, as well as the order 3 from the
  // configuration.
  expect(aggregate?.tokens[0]).toMatchObject({
    accountId: 'account of evm--1',
    networkId: 'evm--1',
    order: 3,
  })
  expect(ethereum.aggregateTokenMap[key]?.fiatValue).toBe('1')

  const merge = () =>
    mergeAggregateTokenListMap({
      sourceMap: polygon.aggregateTokenListMap,
      targetMap: ethereum.aggregateTokenListMap,
    })[key]?.tokens.map(({ networkId }) => networkId)
  expect(merge()).toEqual(['evm--1', 'evm--137'])
  // Merging the same source again must not list polygon twice, whether or not the first call wrote
  // into the target map.
  expect(merge()).toEqual(['evm--1', 'evm--137'])
})

it('counts a bridged token beside the own one of the same network', () => {
  const configKeyOf = (tokenAddress: string) =>
    buildAggregateTokenConfigKey({ networkId: 'evm--1', tokenAddress })
  const query = {
    networkId: 'evm--1',
    networkName: '',
    accountId: 'me',
    tokenMap: { own: value('1'), bridged: value('0.2') },
    aggregateTokenConfigMapRawData: {
      [configKeyOf('own')]: { commonSymbol: 'USDC' },
      [configKeyOf('bridged')]: { commonSymbol: 'USDC' },
    },
  }
  const nothing = { aggregateTokenListMap: {}, aggregateTokenMap: {} }
  const one = buildAggregateTokenListData({ ...query, ...nothing, token: token('own') })
  // The maps of the first call go into the second, which must add to the entry it finds there: 1
  // and 0.2 make 1.2 under one key.
  const both = buildAggregateTokenListData({ ...query, ...one, token: token('bridged') })
  expect(Object.values(both.aggregateTokenMap)).toEqual([expect.objectContaining({ fiatValue: '1.2' })])
})

it('never tells the value of a part as that of all', () => {
  // `unpriced` holds 2 tokens at a price of 0, so its value of 0 means unknown, not worthless.
  const [priced, unpriced] = [value('3000', { price: 3000 }), value('0', { price: 0, balanceParsed: '2' })]
  const add = (...values: AccountTokenValue[]) => {
    // `addTokenValue` changes its target, and `priced` is used again and again, so the values are
    // cloned first.
    const [target, ...others] = structuredClone(values)
    for (const source of others) addTokenValue({ target, source })
    return [target.fiatValue, target.price, lacksPrice(target)]
  }
  expect(add(priced, priced)).toEqual(['6000', 3000, false])
  expect(add(priced, unpriced)).toEqual(['3000', 3000, true])
  // The target takes over the price of 3000 from a later part, yet it still counts as lacking one
  // after two priced parts: the gap must not be forgotten.
  expect(add(unpriced, priced, priced)).toEqual(['6000', 3000, true])
  // Nothing of it is worth nothing, whatever its price.
  expect(add(priced, value('0', { price: 0 }))).toEqual(['3000', 3000, false])
})

it('finds the one member with value', () => {
  const find = (tokenMap: AccountTokenMap) =>
    checkIsOnlyOneTokenHasBalance({
      aggregateTokenList: [token('a'), token('b')],
      allAggregateTokenList: [],
      tokenMap,
    })
  // A member without an entry in the map, here `a`, counts as having no value.
  expect(find({ b: value('1') })).toMatchObject({ tokenHasBalance: { $key: 'b' }, tokenHasBalanceCount: 1 })
  // With two holders no single token is named, only their count.
  expect(find({ a: value('1'), b: value('1') })).toEqual({ tokenHasBalanceCount: 2 })
})

it('cuts risky tokens first, then small balances, then the main list', () => {
  const list = (keys: string) => [...keys].map(($key) => token($key))
  const tokenListMap = { a: value('1') }
  const cut = (limit: number) =>
    filterAccountTokenListByLimit({
      tokenList: list('abc'),
      smallBalanceTokenList: list('de'),
      riskyTokenList: list('fg'),
      limit,
      tokenListMap,
    })
  const lengths = (limit: number) => {
    const { filteredTokenList, filteredSmallBalanceTokenList, filteredRiskyTokenList } = cut(limit)
    return [filteredTokenList, filteredSmallBalanceTokenList, filteredRiskyTokenList].map(
      ({ length }) => length,
    )
  }
  // The limit is filled from the main list on: 4 leaves room for 3 main tokens and 1 small
  // balance, 6 for 3, 2 and 1 risky one.
  expect([lengths(4), lengths(1), lengths(6)]).toEqual([
    [3, 1, 0],
    [1, 0, 0],
    [3, 2, 1],
  ])
  // All 7 tokens fit, so the map comes back as the same object, not as a copy.
  expect(cut(7).filteredTokenListMap).toBe(tokenListMap)
  expect(cut(1).filteredTokenListMap).toEqual({ a: value('1') })
})

describe('search', () => {
  const usdt = token('usdt', { name: 'Tether', symbol: 'USDT', address: '0xAB12' })
  // Its key is also the one in `aggregateTokenListMap`, where `usdt` is its member. That is why
  // searches for the member find this row too.
  const stable = token('aggregate_USD', { isAggregateToken: true, name: 'Dollars' })
  const search = (searchKey: string, options = {}) =>
    keysOf(
      getFilteredTokenBySearchKey({
        tokens: [usdt, token('eth'), stable],
        searchKey,
        aggregateTokenListMap: { aggregate_USD: { tokens: [usdt] } },
        ...options,
      }),
    )

  // Spaces around the text and letter case don't matter. An address must be given whole, so 0xab1
  // finds nothing, and a single letter is too short to filter by and returns the full list.
  it.each([
    [' usdt ', 'usdt aggregate_USD'],
    ['TETH', 'usdt aggregate_USD'],
    ['dollar', 'aggregate_USD'],
    ['0xab12', 'usdt aggregate_USD'],
    ['0xab1', ''],
    ['u', 'usdt eth aggregate_USD'],
  ])('for %j finds %j', (searchKey, found) => {
    expect(search(searchKey)).toBe(found)
  })

  it('adds what the server found, once, and leaves out members of aggregate tokens', () => {
    const searchTokenList = [usdt, token('dai'), token('dai'), token('eth')]
    // `usdt` and `eth` are in the list already, and the second `dai` repeats the first, so just
    // one token is added at the end.
    expect(search('', { searchAll: true, searchTokenList })).toBe('usdt eth aggregate_USD dai')
    expect(search('u', { allowEmptyWhenBelowMinLength: true })).toBe('')
  })
})

it('compares contracts as their network does', () => {
  const isEqual = (networkId: string, first: string, second: string) =>
    equalTokenNoCaseSensitive({
      token1: { networkId, contractAddress: first },
      token2: { networkId, contractAddress: second },
    })
  expect(isEqual('evm--1', '0xAB', '0xab')).toBe(true)
  // Only the hex address at the front ignores case; the names after it are case-sensitive, as the
  // next line shows.
  expect(isEqual('sui--mainnet', '0xAB::usdc::USDC', '0xab::usdc::USDC')).toBe(true)
  expect(isEqual('sui--mainnet', '0xab::usdc::USDC', '0xab::usdc::usdc')).toBe(false)
  expect(isEqual('sol--101', 'So1', 'so1')).toBe(false)
})

it('knows a native coin and its wrapped token as a pair', () => {
  const address = wrappedTokens.find(({ networkId }) => networkId === 'evm--1')?.address
  const native = { networkId: 'evm--1', contractAddress: '', isNative: true }
  // Capitals also turn the prefix into 0X, so the comparison has to ignore case there as well.
  const wrapped = { networkId: 'evm--1', contractAddress: address?.toUpperCase() }
  expect(checkWrappedTokenPair({ fromToken: native, toToken: wrapped })).toBe(true)
  expect(checkWrappedTokenPair({ fromToken: wrapped, toToken: native })).toBe(true)
  expect(checkWrappedTokenPair({ fromToken: native, toToken: native })).toBe(false)
  // Being marked as native doesn't help: a contract that isn't the network's wrapped token makes
  // no pair.
  const impostor = { ...native, contractAddress: '0x11' }
  expect(checkWrappedTokenPair({ fromToken: native, toToken: impostor })).toBe(false)
  expect(checkWrappedTokenPair({ fromToken: { ...native, networkId: 'evm--56' }, toToken: wrapped })).toBe(
    false,
  )
})

it('colours price changes', () => {
  // A loss of 0.01 still shows as one, while 0.001 is too small and looks neutral, like a text
  // that is no number.
  const colours = ['1.5', '-0.01', '-0.001', 'abc'].map(
    (priceChange) => getTokenPriceChangeStyle({ priceChange }).changeColor,
  )
  expect(colours).toEqual(['$textSuccess', '$textCritical', '$textSubdued', '$textSubdued'])
})
