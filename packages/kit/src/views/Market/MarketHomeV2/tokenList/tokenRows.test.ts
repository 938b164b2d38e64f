/*
 * Checks the helpers behind the token tables without rendering anything or asking a server. The
 * cases cover reading a server's row, telling ages, sorting, renewing followed tokens, building
 * the list of networks, and finding and merging pages. One shared token is the base, which cases
 * spread and override in the fields they are about. Expected values are written out in full, so a
 * changed rule in a helper shows up here as a different list or text.
 */
import { expect, it, vi } from 'vitest'
import { getWatchListKey } from '@shared/tokens/getWatchListKey'
import type { MarketTokenDetail } from '@shared/types/marketToken'
import { sortRows } from '../../components/useSortType'
import { buildMarketNetworks } from '../hooks/buildMarketNetworks'
import { formatLiquidityValue } from '../hooks/marketConfig'
import { fetchWatchedTokens } from './fetchWatchedTokens'
import { getTokenAgeInfo } from './getTokenAgeInfo'
import { transformApiItemToToken } from './MarketListToken'
import { findPage, putPage } from './tokenPages'

const item: MarketTokenDetail = {
  networkId: 'evm--1',
  address: '0xa1',
  isNative: false,
  name: 'Gold',
  symbol: 'GLD',
  decimals: 18,
  logoUrl: '',
  liquidity: '12.5',
  holders: 3,
  lastUpdated: 1,
}

it('reads what it can of a server’s row, and counts the rest as unknown', () => {
  const place = { chainId: 'evm--56', networkLogoUri: 'logo' }
  // '1e999' is too large for a number and parses to Infinity, so it has to end as 0 like the
  // unreadable texts.
  const prices = [undefined, '', 'no number', 'Infinity', '1e999', '0.5'].map(
    (price) => transformApiItemToToken({ ...item, price }, place).price,
  )
  expect(prices).toEqual([0, 0, 0, 0, 0, 0.5])
  // An empty network in the row gives way to the chain of the place. The id joins address, name,
  // network logo and symbol.
  expect(transformApiItemToToken({ ...item, networkId: '' }, place)).toMatchObject({
    id: '0xa1GoldlogoGLD',
    networkId: 'evm--56',
    chainId: 'evm--56',
    liquidity: 12.5,
    walletInfo: { buy: 0, sell: 0 },
  })
})

it('tells the age of a token in the largest unit that fits', () => {
  // The clock stands still, so that `tell` and `getTokenAgeInfo` read the same time and an age can
  // sit exactly on a limit.
  vi.useFakeTimers({ now: Date.UTC(2026, 0, 1) })
  const minute = 60_000
  const day = 24 * 60 * minute
  const tell = (age: number) => {
    const info = getTokenAgeInfo(Date.now() - age)
    return info && `${info.amount} ${info.unit}`
  }
  // Months have 30 days and years twelve such months, so 359 days are 11.97 months and round to
  // 12, while 360 days are the first full year. 540 days are 1.5 years and round up to 2.
  const ages = [10 * minute, 1420 * minute, 29 * day + 780 * minute, 359 * day, 360 * day, 540 * day, -1000]
  const told = ages.map(tell)
  // Restored before the checks, so that a failing one doesn't leave the clock frozen for the tests
  // after it.
  vi.useRealTimers()
  expect(told).toEqual(['1 hour', '24 hour', '30 day', '12 month', '1 year', '2 year', undefined])
  expect([undefined, 0, Number.NaN].map(getTokenAgeInfo)).toEqual([undefined, undefined, undefined])
})

it('sorts figures with the missing ones last, texts from A to Z, and nothing by a field that is not there', () => {
  const sort = (values: unknown[], order: 'asc' | 'desc', columnName = 'value') =>
    sortRows(
      values.map((value) => ({ value })),
      { columnName, order },
    ).map(({ value }) => value)
  expect(sort([5, null, 9], 'desc')).toEqual([9, 5, null])
  expect(sort([5, null, 9], 'asc')).toEqual([5, 9, null])
  const words = ['cherry', 'Banana', 'apple']
  // For texts the directions are the other way round than for figures: 'desc' runs from A to Z,
  // and capitals make no difference.
  expect(sort(words, 'desc')).toEqual(['apple', 'Banana', 'cherry'])
  expect(sort(words, 'asc')).toEqual(['cherry', 'Banana', 'apple'])
  // Undefined leaves the rows as they came, with 1 before 2 even for 'desc', whereas null above is
  // only moved to the end.
  expect(sort([undefined, 1, 2], 'desc')).toEqual([undefined, 1, 2])
  expect(sort([1, 2], 'desc', 'default')).toEqual([1, 2])
})

it('keeps the figures of a followed token whose answer is missing, and says that they are old', async () => {
  const place = (contractAddress: string) => ({ chainId: 'evm--1', contractAddress, isNative: false })
  const list = [place('0xa1'), place('0xb2'), place('0xc3')]
  const answers: Record<string, MarketTokenDetail | null | Error> = {
    '0xa1': item,
    '0xb2': item,
    '0xc3': null,
  }
  // Looks into `answers` at each call, so changing an entry between two fetches changes what the
  // market says next.
  const ask = async ({ tokenAddress }: { tokenAddress: string }) => {
    const answer = answers[tokenAddress]
    if (!answer) return null
    if (answer instanceof Error) throw answer
    return answer
  }
  const first = await fetchWatchedTokens(list, undefined, ask)
  expect([...first.tokens.values(), first.isWhole]).toEqual([item, item, null, true])
  answers['0xb2'] = new Error('No answer')
  const newer = { ...item, price: '2' }
  answers['0xa1'] = newer
  const second = await fetchWatchedTokens(list, first, ask)
  // 0xa1 takes its new answer and 0xb2 keeps the figures from `first`. Only the failure clears
  // `isWhole`: null for 0xc3 is a proper answer.
  expect([...second.tokens.values(), second.isWhole]).toEqual([newer, item, null, false])
  // With 0xb2 alone nothing is answered, so the call fails, although `second` holds figures for
  // it.
  await expect(fetchWatchedTokens([place('0xb2')], second, ask)).rejects.toThrow('No answer')
  // Only 0xa1 is in sight. 0xb2 would still throw, but as a known token out of sight it isn't
  // asked for, so the result counts as whole.
  const inSight = await fetchWatchedTokens(list, first, ask, new Set([getWatchListKey(list[0])]))
  expect([...inSight.tokens.values(), inSight.isWhole]).toEqual([newer, item, null, true])
})

it('lists the networks of the market in their order, as the app knows them', () => {
  // The index falls with the position, so ordering by it turns the list round: evm--1 has -2 and
  // comes before evm--56 with 0. The other three are left out.
  const listed = ['evm--56', 'evm--88813', 'evm--1', 'foo--1', ''].map((networkId, at) => ({
    networkId,
    index: -at,
    name: `Server’s ${networkId}`,
    logoUrl: '',
  }))
  // Yields a complete entry to copy under another name, which must then win over the server's name
  // for the same network.
  const [named] = buildMarketNetworks([{ networkId: 'evm--1', index: 0, name: '', logoUrl: '' }], [])
  if (!named) throw new Error('The app has lost a network')
  const networks = buildMarketNetworks(listed, [{ ...named, name: 'The app’s own' }])
  expect(networks.map(({ name }) => name)).toEqual(['The app’s own', 'Server’s evm--56'])
  expect([5000, 1500, 1_000_000, 999].map(formatLiquidityValue)).toEqual(['5K', '1.5K', '1000K', '999'])
})

it('asks for the rows in sight by one page, which leaves no other token missing or there twice', () => {
  const askFor = (first: number, end: number) => {
    const { page, limit } = findPage({ first, end }, 4)
    return [(page - 1) * limit, page * limit]
  }
  // Rows 6 to 9 lie across two pages of 4, so the limit grows to 5 and page 2 holds rows 5 to 9.
  // Rows 19 and 20 are parted by limits of 4 and 5, and first share a page at 6.
  expect([askFor(0, 3), askFor(8, 12), askFor(6, 10), askFor(19, 21)]).toEqual([
    [0, 4],
    [8, 12],
    [5, 10],
    [18, 24],
  ])

  // Each letter is the address of one token, so a word stands for a whole list in its order.
  const tokensOf = (names: string) => [...names].map((name) => ({ ...item, address: name }))
  // With a limit of 3, page 2 starts at row 3. The total cuts the merged list, which is why the
  // last case below loses its tenth token, i.
  const put = (known: string, answer: string, page: number, total = 9) =>
    putPage(tokensOf(known), { list: tokensOf(answer), total }, { page, limit: 3 })
      .list.map(({ address }) => address)
      .join('')
  expect(put('', 'abc', 1)).toBe('abc')
  expect(put('abc', 'def', 2)).toBe('abcdef')
  // One that has just fallen to the next page stands there only.
  expect(put('abc', 'cef', 2)).toBe('abcef')
  // Neighbours on both sides change places with those on the page.
  expect(put('abcdefghi', 'cge', 2)).toBe('abdcgefhi')
  // A new one comes in between, and the last one isn't listed any more.
  expect(put('abcdefghi', 'dxe', 2)).toBe('abcdxefgh')
})
