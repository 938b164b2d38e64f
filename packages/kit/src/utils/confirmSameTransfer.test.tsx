import { afterEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog } from '@components/index'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { confirmSameTransfer } from './confirmSameTransfer'

afterEach(() => void vi.restoreAllMocks())

const account = { accountId: 'me', networkId: 'evm--1' }

/** The user closes each question. */
const refuseAll = () =>
  vi.spyOn(Dialog, 'show').mockImplementation(({ onClose }) => {
    void onClose?.()
    return { close: vi.fn(), isExist: () => false } as never
  })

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
  const show = refuseAll()
  expect(await confirmSameTransfer({ ...account, unsignedTxs: [], repeatedIds: new Set() })).toBe(false)
  expect(show.mock.calls[0]?.[0].description).toMatch(expected)
})

it('asks about a payment from another address type, too', async () => {
  const types = ['me', 'my other type'].map((id) => ({ account: { id } }))
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name, query) => {
    if (name.endsWith('getDBAccountSafe')) return { indexedAccountId: 'mine' }
    if (name.endsWith('WithDeriveTypes')) return { networkAccounts: types }
    const isPayer = isPlainObject(query) && query.accountId === 'my other type'
    const decodedTx = { status: EDecodedTxStatus.Pending, actions: [] }
    return name.endsWith('findSameTransfer') && isPayer ? { id: 'earlier', decodedTx } : undefined
  })
  const show = refuseAll()
  expect(await confirmSameTransfer({ ...account, unsignedTxs: [], repeatedIds: new Set() })).toBe(false)
  expect(show).toHaveBeenCalledOnce()
})
