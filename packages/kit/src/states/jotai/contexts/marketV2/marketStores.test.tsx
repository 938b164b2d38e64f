/*
 * Tests both watch lists, the token detail and the recent searches through the hooks that
 * components use. The stores are mounted by `wrapper`, and stored data is read and prepared
 * through `simpleDb`. The cases cover the order and uniqueness of followed tokens, answers that
 * arrive too late, and searches added around the first read.
 */
import { act, cleanup, renderHook, waitFor } from '@testing-library/react'
import type { ReactNode } from 'react'
import { afterEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EUniversalSearchType } from '@shared/enums/universalSearchType'
import type { MarketTokenDetail } from '@shared/types/marketToken'
import { JotaiContextRootProviders } from '../../JotaiContextRootProviders'
import {
  MarketWatchListProviderMirror,
  useMarketWatchListAtom,
  useWatchListActions,
} from '../marketWatchList'
import {
  UniversalSearchProviderMirror,
  useUniversalSearchActions,
  useUniversalSearchAtom,
} from '../universalSearch'
import {
  MarketWatchListProviderMirrorV2,
  useMarketWatchListV2Atom,
  useTokenDetailActions,
  useTokenDetailAtom,
  useTokenDetailLoadingAtom,
  useWatchListV2Actions,
} from '.'

const { simpleDb } = backgroundApiProxy
const chainId = 'evm--1'

/**
 * The mirrors are nested because one hook call reads from several stores at once.
 */
const wrapper = ({ children }: { children: ReactNode }) => (
  <>
    <JotaiContextRootProviders />
    <MarketWatchListProviderMirrorV2>
      <MarketWatchListProviderMirror>
        <UniversalSearchProviderMirror>{children}</UniversalSearchProviderMirror>
      </MarketWatchListProviderMirror>
    </MarketWatchListProviderMirrorV2>
  </>
)

// Unmounting comes first, so no store of one test is still mounted while the tables are emptied
// for the next.
afterEach(async () => {
  cleanup()
  vi.restoreAllMocks()
  await simpleDb.universalSearch.clearRawData()
  await simpleDb.marketWatchListV2.clearRawData()
  await simpleDb.marketWatchList.clearRawData()
})

it('keeps the followed tokens in their order, once each, as they are stored', async () => {
  // A function, because the stores are opened twice: the second time has to find what the first
  // one left in storage.
  const open = () =>
    renderHook(
      () => ({
        list: useMarketWatchListV2Atom()[0],
        addresses: useMarketWatchListV2Atom()[0].data.map(({ contractAddress }) => contractAddress),
        actions: useWatchListV2Actions().current,
        older: useMarketWatchListAtom()[0],
        olderActions: useWatchListActions().current,
      }),
      { wrapper },
    )
  const { result, unmount } = open()
  // `isMounted` tells a list that was not read yet from one that is really empty, as at the end of
  // this test.
  expect(result.current.list).toEqual({ data: [], isMounted: false })
  await waitFor(() => expect(result.current.list.isMounted).toBe(true))

  const item = (contractAddress: string, sortIndex: number) => ({
    chainId,
    contractAddress,
    sortIndex,
    isNative: false,
  })
  const { actions, olderActions } = result.current
  await act(() => actions.addIntoWatchListV2([item('0xa1', 999), item('0xb2', 998), item('0xc3', 997)]))
  // This is the first token in another letter case, so it replaces the entry with 999. Lower
  // indexes come first: 996, 997 and 998 give 0xA1, 0xc3, 0xb2.
  await act(() => actions.addIntoWatchListV2([item('0xA1', 996)]))
  expect(result.current.addresses).toEqual(['0xA1', '0xc3', '0xb2'])
  const [first, second, third] = result.current.list.data
  if (!first) throw new Error('Nothing is followed')
  // 0xA1 goes between 0xc3 and 0xb2, which gives 0xc3, 0xA1, 0xb2. The removal below then finds
  // 0xb2 in spite of the capital letter.
  await act(() => actions.sortWatchListV2Items({ target: first, prev: second, next: third }))
  await act(() => actions.removeFromWatchListV2(chainId, '0xB2'))
  expect(result.current.addresses).toEqual(['0xc3', '0xA1'])
  // The same address on another network is another token.
  expect([actions.isInWatchListV2(chainId, '0xa1'), actions.isInWatchListV2('evm--56', '0xa1')]).toEqual([
    true,
    false,
  ])
  // The older list is kept apart from the newer one, and both have to be there after the stores
  // are opened again.
  await act(() => olderActions.addIntoWatchList([{ coingeckoId: 'gold' }]))

  unmount()
  const later = open().result
  await waitFor(() => expect(later.current.addresses).toEqual(['0xc3', '0xA1']))
  await waitFor(() => expect(later.current.older).toMatchObject({ data: [{ coingeckoId: 'gold' }] }))
  await act(() => later.current.actions.clearAllWatchListV2())
  expect(later.current.list).toEqual({ data: [], isMounted: true })
})

it("never shows one token's figures under another's name", async () => {
  const answers: Record<string, (detail: MarketTokenDetail | null) => void> = {}
  // Each call waits until the test answers it by address, so answers can come in any order. Asking
  // again with the same spelling replaces the function that answers.
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (_name, asked) => {
    const { tokenAddress } = asked as { tokenAddress: string }
    return new Promise((resolve) => (answers[tokenAddress] = resolve))
  })
  const detail = (address: string, price: string): MarketTokenDetail => ({
    networkId: chainId,
    address,
    isNative: false,
    name: address,
    symbol: address,
    decimals: 18,
    logoUrl: '',
    price,
    liquidity: '0',
    holders: 0,
    lastUpdated: 1,
  })
  const { result } = renderHook(
    () => ({
      shown: [useTokenDetailAtom()[0]?.price, useTokenDetailLoadingAtom()[0]],
      actions: useTokenDetailActions().current,
    }),
    { wrapper },
  )
  const { fetchTokenDetail, clearTokenDetail } = result.current.actions
  // `void` leaves the request open. Waiting for it here would never end, since its answer is given
  // by a later step.
  const ask = (address: string) => act(async () => void fetchTokenDetail(address, chainId))
  const answer = (address: string, price: string) =>
    act(async () => answers[address]?.(detail(address, price)))

  await ask('0xa1')
  await ask('0xb2')
  // 0xb2 was asked for in the meantime, so this answer is dropped and the loading goes on.
  await answer('0xa1', '1')
  expect(result.current.shown).toEqual([undefined, true])
  await answer('0xb2', '2')
  expect(result.current.shown).toEqual(['2', false])
  // The same one again changes in place.
  await ask('0xB2')
  expect(result.current.shown).toEqual(['2', false])
  await ask('0xa1')
  expect(result.current.shown).toEqual([undefined, true])
  act(() => clearTokenDetail())
  // Clearing raised the request number, so this late answer neither brings figures back nor
  // touches the loading flag.
  await answer('0xa1', '3')
  expect(result.current.shown).toEqual([undefined, false])
})

it('adds a search to the stored ones, also before they are read, and keeps the newest twenty', async () => {
  const search = (text: string) => ({
    id: text,
    text,
    type: EUniversalSearchType.Address,
    timestamp: 1,
    extra: {},
  })
  const stored = Array.from({ length: 20 }, (_, index) => search(`s${index}`))
  await simpleDb.universalSearch.setRawData({ recentSearch: stored })
  const { result } = renderHook(
    () => ({
      texts: useUniversalSearchAtom()[0].recentSearch.map(({ text }) => text),
      actions: useUniversalSearchActions().current,
    }),
    { wrapper },
  )
  const { addIntoRecentSearchList, clearAllRecentSearch } = result.current.actions
  // Added without waiting for the stored searches. It takes the place of `s3`, as spaces around it
  // and letter case don't count, but its text stays as it was typed.
  await act(() => addIntoRecentSearchList(search(' S3 ')))
  await act(() => addIntoRecentSearchList(search('new')))
  // Twenty stored ones without `s3` are 19. With the two new ones that makes 21, so the cut drops
  // `s19`.
  const texts = ['new', ' S3 ', ...stored.map(({ text }) => text).filter((text) => text !== 's3')].slice(
    0,
    20,
  )
  expect(result.current.texts).toEqual(texts)
  await act(() => clearAllRecentSearch())
  expect(result.current.texts).toEqual([])
  // Storage is asked repeatedly, as it may be emptied a little later than the atom.
  await waitFor(async () => expect((await simpleDb.universalSearch.getData()).recentSearch).toEqual([]))
})
