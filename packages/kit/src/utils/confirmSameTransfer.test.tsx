/*
 * Checks when confirmSameTransfer asks about a payment that resembles an earlier one, what the
 * question says and what a yes leaves behind. The background is faked at callBackground, where the
 * mocks tell the calls apart by the end of their names. Dialog.show is faked too, and answers by
 * the callbacks it runs: onClose alone is a no, onConfirm before it a yes.
 */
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
    // The promise of askQuestion settles in onClose, so without this call the tests would hang.
    void onClose?.()
    return { close: vi.fn(), isExist: () => false } as never
  })

it.each([
  [EDecodedTxStatus.Confirmed, /already paid 3 GOLD/],
  [EDecodedTxStatus.Pending, /already paid 3 GOLD/],
  // Whoever reads that the gold is sold doesn't sell it.
  [EDecodedTxStatus.Dropped, /payment of 3 GOLD for the same swap seems to be over/],
])('calls a swap paid only if it may have been: %s', async (status, expected) => {
  // Becomes the "3 GOLD" of the expected texts.
  const sends = [{ amount: '3', symbol: 'GOLD', tokenIdOnNetwork: '0xgold' }]
  const earlier = {
    networkId: 'evm--1',
    status,
    actions: [{ assetTransfer: { isInternalSwap: true, sends } }],
  }
  // The account lookup gets undefined, so there is no indexed account and 'me' is the one payer
  // searched.
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name) =>
    name.endsWith('findSameTransfer') ? { id: 'earlier', decodedTx: earlier } : undefined,
  )
  const show = refuseAll()
  expect(await confirmSameTransfer({ ...account, unsignedTxs: [], repeatedIds: new Set() })).toBe(false)
  expect(show.mock.calls[0]?.[0].description).toMatch(expected)
})

it('asks about a payment from another address type, too', async () => {
  // 'me' is in this list as well, but the set of payers holds it once.
  const types = ['me', 'my other type'].map((id) => ({ account: { id } }))
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name, query) => {
    if (name.endsWith('getDBAccountSafe')) return { indexedAccountId: 'mine' }
    if (name.endsWith('WithDeriveTypes')) return { networkAccounts: types }
    // Nothing is found for 'me', so the search has to go on to the second payer.
    const isPayer = isPlainObject(query) && query.accountId === 'my other type'
    // Without actions there is no amount to name, and the question uses its general wording.
    const decodedTx = { status: EDecodedTxStatus.Pending, actions: [] }
    return name.endsWith('findSameTransfer') && isPayer ? { id: 'earlier', decodedTx } : undefined
  })
  const show = refuseAll()
  expect(await confirmSameTransfer({ ...account, unsignedTxs: [], repeatedIds: new Set() })).toBe(false)
  expect(show).toHaveBeenCalledOnce()
})

it('names the day of one that was told as refused, and asks about it once', async () => {
  const calls = vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name) => {
    if (!name.endsWith('findSameTransfer')) return undefined
    const sends = [{ amount: '1', symbol: 'ETH', isNative: true }]
    // Months count from 0, so 4 is May. Noon UTC is still May 3 in time zones less than twelve
    // hours ahead. With no updatedAt, createdAt gives the date.
    const paid = { status: EDecodedTxStatus.Confirmed, createdAt: Date.UTC(2026, 4, 3, 12) }
    const decodedTx = { ...paid, networkId: 'evm--1', actions: [{ assetTransfer: { sends } }] }
    // For a confirmed payment, isLate picks the wording that names the day.
    return { id: 'earlier', isLate: true, decodedTx }
  })
  const show = vi.spyOn(Dialog, 'show').mockImplementation(({ onConfirm, onClose }) => {
    // Has to come before onClose, which resolves with whatever was confirmed until then.
    void onConfirm?.({} as never)
    void onClose?.()
    return { close: vi.fn(), isExist: () => false } as never
  })
  expect(await confirmSameTransfer({ ...account, unsignedTxs: [], repeatedIds: new Set() })).toBe(true)
  expect(show.mock.calls[0]?.[0].description).toMatch(/1 ETH to this address on May 3, 2026/)
  const accepted = calls.mock.calls.find(([name]) => name.endsWith('acceptSameTransfer'))
  // The yes is stored under the account that made the earlier payment, here 'me' itself.
  expect(accepted?.[1]).toEqual({ ...account, historyId: 'earlier' })
})
