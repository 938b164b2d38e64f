/*
 * Merges real wallets in a test background and compares the whole database before and after. The
 * setup makes hd-1 and hd-2 from one phrase, with overlapping accounts, and hd-3 from another. The
 * first test follows each name, order, address and credential into hd-1, and the second makes sure
 * that a failed merge, or a misleading hash, leaves the records as they were.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import { ELocalDBStoreNames } from '@background/dbs/local/records/ELocalDBStoreNames'
import { localDbSchemas } from '@background/dbs/local/records/localDbSchemas'
import { encodeSensitiveTextAsync } from '@secret/index'
import { mnemonicFromEntropy } from '@secret/phrasesAndKeys'
import { devSettingsPersistAtom, passwordPersistAtom } from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { EChangeHistoryContentType, EChangeHistoryEntityType } from '@shared/enums/changeHistory'
import { EPasswordMode } from '@shared/enums/password'
import type { DBAccount } from '@shared/types/dbAccount'

const phrase = `${'abandon '.repeat(11)}about`
const otherPhrase = `${'test '.repeat(11)}junk`
const password = await encodeSensitiveTextAsync({ text: '123456' })

afterEach(async () => {
  // The atoms outlive a test's background, so the password state and dev settings are put back for
  // the next test.
  vi.restoreAllMocks()
  await passwordPersistAtom.set(JOTAI_RESET)
  await devSettingsPersistAtom.set(JOTAI_RESET)
})

const buildAccount = (walletId: string, index: number, addresses: Record<string, string>): DBAccount => ({
  id: `${walletId}--m/44'/60'/0'/0/${index}`,
  indexedAccountId: `${walletId}--${index}`,
  name: '',
  type: EDBAccountType.SIMPLE,
  path: `m/44'/60'/0'/0/${index}`,
  coinType: '60',
  impl: 'evm',
  pub: '',
  address: `0x${index}`,
  addresses,
})

/** Two wallets of one phrase, both in use, and a third one of another. */
async function setUp() {
  const { backgroundApi } = createTestBackground()
  const { localDb, serviceAccount, servicePassword, simpleDb } = backgroundApi
  await servicePassword.setPassword(password, EPasswordMode.PASSCODE)
  // Lets the same phrase be added twice, which the setup needs for hd-2. It is reset before the
  // merge runs.
  await devSettingsPersistAtom.set({ enabled: true, settings: { allowAddSameHDWallet: true } })
  for (const text of [phrase, phrase, otherPhrase]) {
    await serviceAccount.createHDWallet({ mnemonic: await encodeSensitiveTextAsync({ text }) })
  }
  await localDb.setWalletNameAndAvatar({ walletId: 'hd-2', name: 'Savings', avatar: { img: 'whale' } })
  await localDb.updateWalletOrder({ walletId: 'hd-2', walletOrder: 7.5 })
  await localDb.updateWalletsBackupStatus({ 'hd-2': { isBackedUp: true } })

  await localDb.addIndexedAccount({ walletId: 'hd-1', indexes: [1], names: { 1: 'Rent' } })
  // Index 1 has a name of its own in both wallets, so one must give way. Indexes 2 and 5 exist
  // only here and have to move over.
  await localDb.addIndexedAccount({ walletId: 'hd-2', indexes: [1, 2, 5], names: { 1: 'House', 5: 'Far' } })
  await localDb.setAccountName({ indexedAccountId: 'hd-2--0', name: 'Daily' })
  await localDb.updateIndexedAccountOrder({ indexedAccountId: 'hd-2--5', order: 0.25 })
  // The two accounts at index 0 know different networks, which shows whether their addresses are
  // joined. The one at index 5 has no counterpart in hd-1.
  const accounts = [
    buildAccount('hd-1', 0, { 'evm--1': '0x0' }),
    buildAccount('hd-2', 0, { 'evm--56': '0x0' }),
    buildAccount('hd-2', 5, { 'evm--1': '0x5' }),
  ]
  for (const account of accounts) {
    const [walletId] = account.id.split('--')
    await localDb.addAccountsToWallet({ walletId, accounts: [account] })
    await localDb.saveAccountAddresses({ networkId: 'evm--1', account })
  }
  await devSettingsPersistAtom.set(JOTAI_RESET)

  const db = await localDb.ready
  const stores = Object.values(ELocalDBStoreNames).filter((store) => !localDbSchemas[store].isArchive)
  // Deep copies, so that a later change to a record can't alter a dump taken earlier. Stores
  // marked as archives are not part of it.
  const dump = () => stores.map((store) => structuredClone(db.getAll({ store })))
  const merge = () => serviceAccount.mergeDuplicateHDWallets({ password })
  return { localDb, simpleDb, dump, merge }
}

it('leaves one wallet with the accounts, names and orders of both', async () => {
  const { localDb, simpleDb, dump, merge } = await setUp()
  const addressesBefore = (await localDb.getAllRecords({ name: 'Address' })).records
  expect(addressesBefore).toHaveLength(4)
  await merge()

  const { wallets } = await localDb.getWallets({
    includingAccounts: true,
    ignoreEmptySingletonWalletAccounts: true,
  })
  // hd-1 takes over the order 7.5 from hd-2 and so comes after hd-3. Account 5 leads with its
  // order of 0.25. 'Daily' replaces a default name, while 'Rent' stays, being chosen by the user.
  expect(wallets).toMatchObject([
    { id: 'hd-3', name: 'Wallet 3', dbIndexedAccounts: [{ id: 'hd-3--0' }] },
    {
      id: 'hd-1',
      name: 'Savings',
      avatarInfo: { img: 'whale' },
      walletOrder: 7.5,
      backuped: true,
      dbIndexedAccounts: [
        { id: 'hd-1--5', name: 'Far', order: 0.25 },
        { id: 'hd-1--0', name: 'Daily', order: 1 },
        { id: 'hd-1--1', name: 'Rent', order: 2 },
        { id: 'hd-1--2', name: 'Account 3', order: 3 },
      ],
    },
  ])
  const history = await simpleDb.changeHistory.getChangeHistory({
    entityType: EChangeHistoryEntityType.IndexedAccount,
    contentType: EChangeHistoryContentType.Name,
    entityId: 'hd-1--1',
  })
  // The name that gave way, 'House', isn't lost: it is kept as the old value in the history of the
  // account that stays.
  expect(history).toMatchObject([{ oldValue: 'House', value: 'Rent' }])

  expect(
    (await localDb.getAllAccounts()).accounts.map(({ id, indexedAccountId, addresses }) => [
      id,
      indexedAccountId,
      addresses,
    ]),
  ).toEqual([
    [`hd-1--m/44'/60'/0'/0/0`, 'hd-1--0', { 'evm--1': '0x0', 'evm--56': '0x0' }],
    [`hd-1--m/44'/60'/0'/0/5`, 'hd-1--5', { 'evm--1': '0x5' }],
  ])
  expect(await localDb.getAddressByNetworkId({ networkId: 'evm--1', address: '0x5' })).toMatchObject({
    wallets: { 'hd-1': 'hd-1--5' },
  })
  const credentials = await localDb.getAllCredentials()
  expect(credentials.map(({ id }) => id)).toEqual(['hd-1', 'hd-3'])
  expect(await mnemonicFromEntropy(credentials[0].credential, password)).toBe(phrase)
  // Searches the text of all dumped records, so a leftover reference to the removed wallet is
  // found in whatever field it stands.
  expect(JSON.stringify(dump())).not.toContain('hd-2')

  // With no duplicates left, a second merge must change nothing.
  const merged = dump()
  await merge()
  expect(dump()).toEqual(merged)
})

it('changes nothing when a step fails, and never takes a hash for the phrase', async () => {
  const { localDb, simpleDb, dump, merge } = await setUp()
  const before = dump()
  // The history entry for 'House' is written during the merge, so its failure comes in the middle.
  // The equal dumps show that no record was left half moved.
  vi.spyOn(simpleDb.changeHistory, 'addChangeHistory').mockRejectedValueOnce(new Error('The disk is full'))
  await expect(merge()).rejects.toThrow('The disk is full')
  expect(dump()).toEqual(before)

  const { hash } = await localDb.getWallet({ walletId: 'hd-1' })
  // By hash, hd-1 and hd-3 now look the same although their phrases differ, and hd-2 looks
  // different although it shares the phrase of hd-1. Merging by hash alone would lose the phrase
  // of a wallet.
  await localDb.updateWalletsHashAndXfp({ 'hd-2': { hash: 'other' }, 'hd-3': { hash } })
  const pretended = dump()
  await merge()
  expect(dump()).toEqual(pretended)
})
