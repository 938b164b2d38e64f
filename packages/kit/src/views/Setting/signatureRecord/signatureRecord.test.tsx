/*
 * Checks the paged signature list through its hook, and the contract hint next to a token's
 * amount. openList serves the hook from an array in memory, which the test changes between reads,
 * and passes the filter in through SignatureContext. Its helpers scroll, change the filter and
 * wait for the expected ids.
 */
import { act, cleanup, render, renderHook, screen, waitFor } from '@testing-library/react'
import type { ReactNode } from 'react'
import { afterEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { ThemeProvider } from '@kit/provider/ThemeProvider'
import { ETransactionType } from '@shared/enums/transactionType'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { SignatureContext } from './SignatureContext'
import { TransactionData } from './TransactionData'
import { useGetSignatureSections } from './useGetSignatureSections'

// Answers the request for server networks with an empty list, so the tests don't depend on a
// server.
vi.spyOn(backgroundApiProxy.backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])

type Query = { address: string; offset: number; limit: number }

const { zodoradaz, eth } = presetNetworksMap
const day = 24 * 60 * 60 * 1000

afterEach(cleanup)

/** Ids count up, four a day. */
const createRecords = (count: number) =>
  Array.from({ length: count }, (_, id) => ({
    id: `${id}`,
    createdAt: Math.floor(id / 4) * day,
  })).toReversed()

function openList(count: number) {
  const stored = createRecords(count)
  // With this network and no search text the list counts as unfiltered. setFilter changes the
  // object in place, and the wrapper spreads it into a new one on each render so that the context
  // value differs.
  const filter = { networkId: zodoradaz.id, searchContent: '' }
  // A filtered read returns everything at once, an unfiltered one a slice: of 25 records, offset
  // 10 and limit 10 give the ids 14 to 5. The copy keeps later changes to the array out of records
  // already read.
  const read = async ({ address, offset, limit }: Query) =>
    address || filter.networkId !== zodoradaz.id ? [...stored] : stored.slice(offset, offset + limit)
  const { result, rerender } = renderHook(() => useGetSignatureSections(read), {
    wrapper: ({ children }: { children: ReactNode }) => (
      <SignatureContext value={{ ...filter }}>{children}</SignatureContext>
    ),
  })
  const readIds = () => result.current.sections?.flatMap(({ data }) => data.map(({ id }) => Number(id)))
  return {
    stored,
    result,
    // Ids must run down without gap or repetition: newest 24 and length 10 stand for 24 to 15.
    expectIds: (newest: number, length: number) =>
      waitFor(() => expect(readIds()).toEqual(Array.from({ length }, (_, at) => newest - at))),
    reachEnd: () => act(async () => result.current.onEndReached()),
    setFilter: (next: Partial<typeof filter>) => {
      Object.assign(filter, next)
      rerender()
    },
  }
}

it('shows each signature once, by day, whatever was filtered, scrolled or signed meanwhile', async () => {
  const { stored, result, expectIds, reachEnd, setFilter } = openList(25)
  expect(result.current.sections).toBeUndefined()
  await expectIds(24, 10)
  await reachEnd()
  await expectIds(24, 20)

  setFilter({ searchContent: '0x' })
  await expectIds(24, 25)
  // A filtered list has ended with its first read, so reaching its end must not leave an offset
  // behind for the unfiltered list that follows.
  await reachEnd()
  setFilter({ searchContent: '' })
  await expectIds(24, 10)
  setFilter({ networkId: eth.id })
  await expectIds(24, 25)
  setFilter({ networkId: zodoradaz.id })
  await expectIds(24, 10)

  // The new record moves the others on by one, so offset 10 now gives the ids 15 to 6. Id 15 is
  // already there and is dropped, which leaves 24 to 6, 19 records. Offset 20 then brings 5 to 0.
  // Id 25 doesn't appear, as the first page isn't read again.
  stored.unshift({ id: '25', createdAt: 7 * day })
  await reachEnd()
  await expectIds(24, 19)
  await reachEnd()
  await expectIds(24, 25)
  // Four ids share a day, so 24 stands alone on the newest day and 23 to 0 fill six days of four.
  expect(result.current.sections?.map(({ data }) => data.length)).toEqual([1, 4, 4, 4, 4, 4, 4])
})

it.each([
  { address: '0x00000000000000000000000000000000000000e7', contract: '0x0000…00e7' },
  { address: '', contract: undefined },
])('tells a token that calls itself ETH from the coin, at "$address"', async ({ address, contract }) => {
  const token = { symbol: 'ETH', networkId: eth.id, address }
  render(<TransactionData data={{ type: ETransactionType.SEND, token, amount: '1.5' }} />, {
    wrapper: ThemeProvider,
  })
  await screen.findByText('-1.5 ETH')
  // Without a match the query gives null, and the optional chain turns that into the undefined
  // expected for the coin.
  expect(screen.queryByText(/^0x/)?.textContent).toBe(contract)
})
