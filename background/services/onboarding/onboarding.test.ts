/*
 * Runs the onboarding services against a test background whose local database is filled with
 * hand-made records. It checks when onboarding counts as done, that a wallet's status survives a
 * partial update, and which orphaned accounts the cleanup takes. The cleanup test depends on its
 * order: the lists are taken first, then a wallet returns, then the removal runs.
 */
import { expect, it, vi } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import { EIndexedDBBucketNames } from '@background/dbs/local/records/EIndexedDBBucketNames'
import { ELocalDBStoreNames } from '@background/dbs/local/records/ELocalDBStoreNames'
import { buildSingletonWalletRecord } from '@background/dbs/local/wallets/buildSingletonWalletRecord'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'

const { Account, IndexedAccount, Wallet } = ELocalDBStoreNames

const buildAccount = (id: string, indexedAccountId?: string): DBAccount => ({
  id,
  indexedAccountId,
  name: '',
  type: EDBAccountType.SIMPLE,
  path: '',
  coinType: '60',
  impl: 'evm',
  pub: '',
  address: '',
  addresses: {},
})
/**
 * Wallet 'hd-1' and index 0 give the id 'hd-1--0', which accounts refer to by their
 * indexedAccountId.
 */
const buildIndexedAccount = (walletId: string, index: number): DBIndexedAccount => ({
  id: `${walletId}--${index}`,
  walletId,
  index,
  name: '',
  idHash: '',
})

function setUp() {
  const { backgroundApi } = createTestBackground()
  const { localDb } = backgroundApi
  const add = ({
    wallets = [],
    indexed = [],
    accounts = [],
  }: {
    wallets?: string[]
    indexed?: DBIndexedAccount[]
    accounts?: DBAccount[]
  }) =>
    localDb.withTransaction(EIndexedDBBucketNames.account, (tx) => {
      // A singleton wallet's record serves as the template; only its id is replaced, as the tests
      // look at nothing else in it.
      wallets.forEach((id) =>
        tx.add({ store: Wallet, record: { ...buildSingletonWalletRecord({ walletId: 'hd' }), id } }),
      )
      indexed.forEach((record) => tx.add({ store: IndexedAccount, record }))
      accounts.forEach((record) => tx.add({ store: Account, record }))
    })
  return { backgroundApi, localDb, add }
}

// The database starts with 3 wallets, so an added 'hw-1' makes 4 and exceeds that base, while a
// watched address counts through its account and leaves the wallets at 3.
it.each([
  ['nothing', {}, false],
  ['a watched address', { accounts: [buildAccount('watching--60--0xa')] }, true],
  ['a wallet without accounts', { wallets: ['hw-1'] }, true],
])('the user has begun with %s', async (_case, records, isOnboardingDone) => {
  const { backgroundApi, add } = setUp()
  await add(records)
  expect(await backgroundApi.serviceOnboarding.isOnboardingDone()).toMatchObject({
    isOnboardingDone,
    walletsCount: isOnboardingDone && 'wallets' in records ? 4 : 3,
  })
})

it('remembers that a wallet held something, also of one without a fingerprint', async () => {
  const { serviceWalletStatus } = setUp().backgroundApi
  await serviceWalletStatus.updateWalletStatus({ walletXfp: undefined, status: { hasValue: true } })
  // An empty status must leave hasValue as it was.
  await serviceWalletStatus.updateWalletStatus({ walletXfp: '', status: {} })
  expect(await serviceWalletStatus.getWalletStatus({ walletXfp: '' })).toEqual({ hasValue: true })
  expect(await serviceWalletStatus.getWalletStatus({ walletXfp: 'aa' })).toBeUndefined()
})

it('cleans up after wallets that are gone, and spares one that came back meanwhile', async () => {
  const { backgroundApi, localDb, add } = setUp()
  const { serviceAccount, serviceAppCleanup, simpleDb } = backgroundApi
  const indexed = [
    buildIndexedAccount('hd-1', 0),
    buildIndexedAccount('hd-2', 0),
    buildIndexedAccount('hd-3', 0),
  ]
  const accounts = indexed.map(({ id, walletId }) => buildAccount(`${walletId}--m/0`, id))
  // Its wallet 'hd-1' exists but the indexed account 'hd-1--1' doesn't, so it is orphaned by that
  // alone.
  const homeless = buildAccount('hd-1--m/1', 'hd-1--1')
  await add({ wallets: ['hd-1'], indexed, accounts: [...accounts, homeless] })
  for (const { id } of accounts) {
    await simpleDb.accountValue.updateAccountValue({ accountId: id, value: '1', currency: 'usd' })
  }
  const { accountsRemoved = [], indexedAccountsRemoved } = await serviceAccount.getAllAccounts({
    filterRemoved: true,
  })
  // Only 'hd-1' is stored so far: the accounts of 'hd-2' and 'hd-3' and the homeless one make 3,
  // the indexed accounts 'hd-2--0' and 'hd-3--0' make 2.
  expect([accountsRemoved.length, indexedAccountsRemoved.length]).toEqual([3, 2])

  // From here on the lists are out of date: they still name the accounts of 'hd-3', which now has
  // its wallet.
  await add({ wallets: ['hd-3'] })
  await serviceAppCleanup.cleanup({ accountsRemoved, indexedAccountsRemoved })
  const db = await localDb.ready
  const left = ['hd-1--m/0', 'hd-3--m/0']
  expect(db.getIds({ store: Account })).toEqual(left)
  expect(db.getIds({ store: IndexedAccount })).toEqual(['hd-1--0', 'hd-3--0'])
  expect(await simpleDb.accountValue.getAllKeys()).toEqual(left)

  // The lists are still not empty, so it is the time of the first run that must stop the second
  // before it opens a transaction.
  const write = vi.spyOn(localDb, 'withTransaction')
  await serviceAppCleanup.cleanup({ accountsRemoved, indexedAccountsRemoved })
  expect(write).not.toHaveBeenCalled()
})
