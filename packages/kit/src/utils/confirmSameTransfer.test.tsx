import { afterEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog } from '@components/index'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { confirmSameTransfer } from './confirmSameTransfer'

afterEach(() => void vi.restoreAllMocks())

it.each([
  [EDecodedTxStatus.Confirmed, /already paid 3 GOLD/],
  [EDecodedTxStatus.Pending, /already paid 3 GOLD/],
  // Whoever reads that the gold is sold doesn't sell it.
  [EDecodedTxStatus.Dropped, /payment of 3 GOLD for the same swap seems to be over/],
])('calls a swap paid only if it may have been: %s', async (status, expected) => {
  const sends = [{ amount: '3', symbol: 'GOLD', tokenIdOnNetwork: '0xgold' }]
  const earlier = {
    networkId: 'evm--1',
    status,
    actions: [{ assetTransfer: { isInternalSwap: true, sends } }],
  }
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name) =>
    name.endsWith('findSameTransfer') ? { id: 'earlier', decodedTx: earlier } : undefined,
  )
  const show = vi.spyOn(Dialog, 'show').mockImplementation(({ onClose }) => {
    void onClose?.()
    return { close: vi.fn(), isExist: () => false } as never
  })
  const account = { accountId: 'me', networkId: 'evm--1' }
  expect(await confirmSameTransfer({ ...account, unsignedTxs: [], repeatedIds: new Set() })).toBe(false)
  expect(show.mock.calls[0]?.[0].description).toMatch(expected)
})
