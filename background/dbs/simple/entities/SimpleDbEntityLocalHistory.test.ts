/*
 * Checks the local history through its public methods on a memory storage: pending and confirmed
 * lists, approvals, and the parties an account has dealt with. Much of this has to outlive the
 * transactions it was read from, so several tests save one payment, push it off the list with 50
 * others and then ask again. The helpers build transactions that differ just in what a test is
 * about. Where a test is about what was written, it looks at the storage itself or opens a second
 * database on it.
 */
import { expect, it, vi } from 'vitest'
import { createApproval } from '@chains/testing/testRecords'
import { createMemoryKeyValueStorage } from '@platform/memory/keyValueStorage'
import { EDecodedTxActionType, EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DecodedTx } from '@shared/types/decodedTx'
import { createSimpleDb } from '../createSimpleDb'

const { Pending, Confirmed, Failed } = EDecodedTxStatus
const account = { networkId: 'evm--1', accountAddress: '0xA' }
/**
 * The fields in decodedTx are spread last and win over the defaults, also where they are
 * undefined. The txid is derived from the id, so that a test can look up the same transaction by
 * either.
 */
const tx = (id: string, status = Pending, decodedTx: Partial<DecodedTx> = {}): AccountHistoryTx => ({
  id,
  isLocalCreated: true,
  decodedTx: {
    txid: `tx-${id}`,
    owner: '0xa',
    signer: '0xa',
    nonce: 1,
    actions: [],
    networkId: 'evm--1',
    accountId: 'a',
    extraInfo: null,
    status,
    ...decodedTx,
  },
})
/**
 * The storage is handed out too, so that a test can watch its writes or read it with another
 * database.
 */
const open = () => {
  const storage = createMemoryKeyValueStorage()
  return { storage, history: createSimpleDb({ appStorage: storage }).localHistory }
}
const ids = (txs: AccountHistoryTx[]) => txs.map(({ id }) => id)

it('knows what waits, of one account and of all, until it is cleared', async () => {
  const { history } = open()
  await history.saveLocalHistoryTxs({
    ...account,
    pendingTxs: [tx('1'), tx('2', Pending, { nonce: 2 }), tx('3', Failed)],
  })
  // A second save adds to the pending list. Transaction 3 has failed and was never taken into it,
  // so nonces 1, 2 and 3 come from transactions 1, 2 and 4.
  await history.saveLocalHistoryTxs({ ...account, pendingTxs: [tx('4', Pending, { nonce: 3 })] })
  expect(await history.getMaxPendingNonce(account)).toBe(3)
  expect((await history.getPendingNonceList(account)).toSorted()).toEqual([1, 2, 3])
  expect((await history.getLocalPendingHistoryByNetwork({ networkId: 'evm--1' })).pendingTxs).toHaveLength(3)
  // None of these has a kept payment, so nothing holds them back from being cleared.
  await history.clearLocalHistoryPendingTxs()
  expect(await history.getMaxPendingNonce(account)).toBeUndefined()
})

it('knows what was approved here, also after 50 other payments and a cleared history', async () => {
  const { history } = open()
  // With isOwn false, the approval is one that the chain told of and this device didn't send. It
  // must not show up among the given ones.
  const approve = (spender: string, isOwn = true) => {
    const action = createApproval('12')
    if (action.tokenApprove) action.tokenApprove.spender = spender
    return { ...tx(spender, Confirmed, { actions: [action] }), isLocalCreated: isOwn }
  }
  // The node couldn't name the token.
  const call = { from: '0xA', to: '0xT', functionName: 'approve', isExplained: true }
  const callUnnamed = (units: string, createdAt: number) => {
    const functionCall = { ...call, args: ['0xD', units] }
    const actions = [{ type: EDecodedTxActionType.FUNCTION_CALL, functionCall }]
    return { ...tx(`unnamed ${units}`, Confirmed, { actions, createdAt }), isLocalCreated: true }
  }
  // Of these four, two are expected in the end: 0xC isn't from this device, and the later approval
  // of 0 to 0xD doesn't cancel the 9 before it.
  await history.saveLocalHistoryTxs({
    ...account,
    // Taking leave back may fail.
    confirmedTxs: [approve('0xB'), approve('0xC', false), callUnnamed('9', 1), callUnnamed('0', 2)],
  })
  // Fifty new transactions fill the confirmed list, so the four above drop out of it. Their
  // approvals have to be taken from the old row in that same save, before they are gone.
  const others = Array.from({ length: 50 }, (_, i) => tx(`${i}`, Confirmed))
  await history.saveLocalHistoryTxs({ ...account, confirmedTxs: others })
  await history.clearLocalHistory()
  expect(await history.getGivenApprovals(account)).toMatchObject([
    { spender: '0xb', allowance: '12000000' },
    { spender: '0xd', allowance: '9', tokenAddress: '0xt' },
  ])
})

it('keeps the 50 transactions saved last, and writes nothing for nothing new', async () => {
  const { storage, history } = open()
  // The cut goes by position in the saved array and not by time: ids 0 to 49 stay and 50 to 59 are
  // dropped, although their updatedAt is higher. Reading then sorts by time, which puts 49 first.
  const many = Array.from({ length: 60 }, (_, i) => tx(`${i}`, Confirmed, { updatedAt: i }))
  await history.saveLocalHistoryTxs({ ...account, confirmedTxs: many })
  const kept = await history.getAccountsLocalHistoryConfirmedTxs([account])
  expect([kept.length, kept[0]?.id]).toEqual([50, '49'])

  // Watched from here on, since the save above does write. Empty lists and a status that is
  // already stored must both end without a write.
  const setItem = vi.spyOn(storage, 'multiSet')
  await history.saveLocalHistoryTxs({ ...account, pendingTxs: [], confirmedTxs: [] })
  await history.updateLocalHistoryConfirmedTxStatus({ ...account, txid: 'tx-3', status: Confirmed })
  expect(setItem).not.toHaveBeenCalled()
  await history.updateLocalHistoryConfirmedTxStatus({ ...account, txid: 'tx-3', status: Failed })
  expect((await history.getLocalHistoryTxById({ ...account, historyId: '3' }))?.decodedTx.status).toBe(Failed)
})

it('keeps the tag of a payment that the chain then tells without', async () => {
  const { history } = open()
  const extraInfo = { destinationTag: 5 }
  await history.saveLocalHistoryTxs({ ...account, confirmedTxs: [tx('1', Confirmed, { extraInfo })] })
  // The undefined replaces the null that the helper sets. That updatedAt is 1 afterwards shows
  // that the new version was taken, with just the tag filled in from the old one.
  const told = tx('1', Confirmed, { extraInfo: undefined, updatedAt: 1 })
  await history.saveLocalHistoryTxs({ ...account, confirmedTxs: [told] })
  const kept = await history.getLocalHistoryTxById({ ...account, historyId: '1' })
  expect(kept?.decodedTx).toMatchObject({ extraInfo, updatedAt: 1 })
})

it('finds the transactions of a token; the empty id is the native coin', async () => {
  const { history } = open()
  const approve = (tokenIdOnNetwork: string) => ({
    actions: [
      {
        type: EDecodedTxActionType.TOKEN_APPROVE,
        tokenApprove: {
          from: '',
          to: '',
          spender: '',
          amount: '',
          isInfiniteAmount: false,
          icon: '',
          name: '',
          symbol: '',
          decimals: 0,
          tokenIdOnNetwork,
        },
      },
    ],
  })
  const confirmedTxs = [
    tx('native', Confirmed, approve('')),
    tx('usd', Confirmed, approve('usd')),
    tx('none', Confirmed),
  ]
  await history.saveLocalHistoryTxs({ ...account, confirmedTxs })
  // Without an id there is no filter, so undefined and the empty id must not be treated alike. The
  // transaction without actions belongs to no token and shows up just in the full list.
  const find = async (tokenIdOnNetwork?: string) =>
    ids(await history.getAccountLocalHistoryConfirmedTxs({ ...account, tokenIdOnNetwork }))
  expect(await Promise.all([find(), find(''), find('usd')])).toEqual([
    ['native', 'usd', 'none'],
    ['native'],
    ['usd'],
  ])
})

/**
 * Pays all payees in one transaction and receives from one payer named after the first. That first
 * payee is also the id, so calls with different first payees give different transactions.
 */
const pay = (...payees: string[]) => {
  const amounts = { amount: '1', tokenIdOnNetwork: '', icon: '', name: '', symbol: '' }
  const [to = ''] = payees
  const sends = payees.map((payee) => ({ ...amounts, from: '0xa', to: payee }))
  const receives = [{ ...amounts, from: `payer of ${to}`, to: '0xa' }]
  const assetTransfer = { from: '0xa', to, sends, receives }
  return tx(to, Confirmed, { actions: [{ type: EDecodedTxActionType.ASSET_TRANSFER, assetTransfer }] })
}

it('knows whom an account has dealt with, also from before, and forgets it with the account', async () => {
  const { storage, history } = open()
  // By default a new database is opened, which has nothing in memory and so shows what was really
  // stored.
  const read = async (entity = createSimpleDb({ appStorage: storage }).localHistory) =>
    Object.fromEntries(await entity.getParties())
  const ann = { 'evm--1_0xa': { payees: { ann: true }, payers: ['payer of ann'] } }

  await history.saveLocalHistoryTxs({ ...account, confirmedTxs: [pay('ann')] })
  expect([await read(history), await read()]).toEqual([ann, ann])
  // Earlier versions kept the history alone.
  const names = await storage.getAllKeys()
  await storage.multiRemove(names.filter((name) => name.includes('excerpts')))
  // The read has to come before the listing of the keys: it rebuilds the missing excerpts from the
  // history and stores them again, which brings back the same keys.
  expect([await read(), await storage.getAllKeys()]).toEqual([ann, names])

  await history.saveLocalHistoryTxs({ ...account, confirmedTxs: [pay('bob')] })
  const both = {
    'evm--1_0xa': { payees: { ann: true, bob: true }, payers: expect.arrayContaining(['payer of bob']) },
  }
  expect([await read(history), await read()]).toEqual([both, both])
  await history.removeAccounts([account])
  // No key may be left, so the excerpts have to go together with the row.
  expect([await read(history), await storage.getAllKeys()]).toEqual([{}, []])
})

it('never forgets whom the user paid for the many whom a token claims to have been paid', async () => {
  const { history } = open()
  await history.saveLocalHistoryTxs({ ...account, confirmedTxs: [pay('ann')] })
  // 50 transactions with 20 payees each claim 1000 payees, twice the 500 that are kept, and they
  // also push the payment to ann off the list.
  const claims = Array.from({ length: 50 }, (_, claim) => ({
    ...pay(...Array.from({ length: 20 }, (_payee, at) => `${claim}-${at}`)),
    isLocalCreated: false,
  }))
  await history.saveLocalHistoryTxs({ ...account, confirmedTxs: claims })
  // This save makes the cut: of 1000 claimed payees and ann, the 500 kept are ann and 499 claimed
  // ones. The payment to bob is still listed and is counted from there.
  await history.saveLocalHistoryTxs({ ...account, confirmedTxs: [pay('bob')] })
  const certain = (await history.getPayees([account])).filter(({ isCertain }) => isCertain)
  expect(certain.map(({ address }) => address).toSorted()).toEqual(['ann', 'bob'])
})

it('refuses an account without address and key', async () => {
  const { history } = open()
  const nobody = { networkId: 'evm--1' }
  // One account without either is enough to refuse the whole call, even beside a valid one, as all
  // keys are built before anything is read.
  await expect(history.getAccountsLocalHistoryPendingTxs([account, nobody])).rejects.toThrow('is required')
})
