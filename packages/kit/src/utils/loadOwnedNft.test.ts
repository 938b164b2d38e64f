/*
 * Checks that loadOwnedNft reports a pending spend of the same NFT as waiting, whether the spend
 * is keyed by collection and item or by the item alone.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { loadOwnedNft } from './loadOwnedNft'

afterEach(() => void vi.restoreAllMocks())

it.each([
  ['evm--1', '7', { '0xart:7': '1', '0xart:8': '1' }, '1'],
  ['evm--1', '7', { '0xart:8': '1', '': '3' }, undefined],
  ['sol--101', 'mint', { mint: '1' }, '1'],
])('can’t be sent twice: on %s, %s while %j is on its way', async (networkId, itemId, spends, waiting) => {
  const nft = { collectionAddress: '0xart', itemId }
  // One mock answers both background calls, telling them apart by the end of their name.
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name) =>
    name.endsWith('fetchWaitingSpends') ? spends : [{ ...nft, amount: '1' }],
  )
  expect((await loadOwnedNft({ accountId: 'me', networkId, nft })).waiting).toBe(waiting)
})
