/*
 * Exercises the account part of the local database through the background API, with records
 * written and read back as a caller would do it. The tests don't share records: each gets a new
 * database from createDb, holding one HD wallet with the id 'hd-1' and its indexed account
 * 'hd-1--0'. Expectations about numbers, default names and places rest on that starting state. The
 * encoded password is the one thing that is made once and used by all of them.
 */
import { expect, test } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import { encodeSensitiveTextAsync, encryptImportedCredential, encryptRevealableSeed } from '@secret/index'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import type { DBAccount } from '@shared/types/dbAccount'

const password = await encodeSensitiveTextAsync({ text: 'password' })

/**
 * Leaves a wallet with one indexed account, of index 0, so the next free index in a new database
 * is 1.
 */
async function createDb() {
  const { localDb } = createTestBackground().backgroundApi
  await localDb.setPassword({ password })
  const rs = await encryptRevealableSeed({ rs: { entropyWithLangPrefixed: '01', seed: 'aa' }, password })
  await localDb.createHDWallet({ password, rs })
  return localDb
}

/**
 * Blank fields matter here: an empty name asks for a generated or kept one, and an account without
 * networks counts as being on all of them.
 */
const createAccount = (fields: Partial<DBAccount> & { id: string }): DBAccount => ({
  name: '',
  type: EDBAccountType.SIMPLE,
  path: '',
  coinType: '60',
  impl: 'evm',
  pub: '',
  address: '',
  addresses: {},
  ...fields,
})

test('the next account is above all numbers in use, and below none that was removed', async () => {
  const localDb = await createDb()
  const walletId = 'hd-1'
  // Index 2 is asked for twice. The answer follows the request, so the same account comes back at
  // both places, and index 1, for which no name is given, gets its index plus 1: 'Account 2'.
  const added = await localDb.addIndexedAccount({
    walletId,
    indexes: [2, 1, 2],
    names: { 2: 'Third' },
    skipIfExists: true,
  })
  expect(added.map(({ index, name }) => [index, name])).toEqual([
    [2, 'Third'],
    [1, 'Account 2'],
    [2, 'Third'],
  ])
  // Without skipIfExists, an index that is in use makes the call fail.
  await expect(localDb.addIndexedAccount({ walletId, indexes: [1] })).rejects.toMatchObject({
    code: 'duplicateId',
  })

  const next = async () => (await localDb.addHDNextIndexedAccount({ walletId })).indexedAccountId
  // Both calls start before either has finished, and must still get different numbers. The highest
  // index in use is 2, so they get 3 and 4.
  expect(await Promise.all([next(), next()])).toEqual(['hd-1--3', 'hd-1--4'])
  // After the removal 3 is the highest index left, yet the next one is 5: the number of a removed
  // account isn't given out again.
  await localDb.removeIndexedAccount({ walletId, indexedAccountId: 'hd-1--4' })
  expect(await next()).toBe('hd-1--5')

  // Without a saved order the place is the index plus 1, so 0, 1, 2 and 3 stand at 1, 2, 3 and 4.
  // A place of 1.5 puts index 5 between the first two.
  await localDb.updateIndexedAccountOrder({ indexedAccountId: 'hd-1--5', order: 1.5 })
  const { accounts } = await localDb.getIndexedAccountsOfWallet({ walletId })
  expect(accounts.map(({ index }) => index)).toEqual([0, 5, 1, 2, 3])
})

test('an id hash is the same wherever the first address is', async () => {
  const localDb = await createDb()
  // The index is passed in both cases, but counts only together with an address; otherwise the id
  // alone is hashed.
  const hash = (indexedAccountId: string, firstEvmAddress?: string) =>
    localDb.buildIndexedAccountIdHash({ indexedAccountId, firstEvmAddress, index: 1 })
  // The end of `printf 'hd-1--1' | sha256sum`.
  expect(await hash('hd-1--1')).toBe('656a127a7e9e5412b1e472a2919962da3d321a4ea6')
  // With an address, the hashed text is the address and the index, so the wallet's part of the id,
  // 'hd-1' or 'hw-x', makes no difference.
  expect(await hash('hd-1--1', '0xab')).toBe(await hash('hw-x--1', '0xab'))
  // No EVM address is known when the wallet is created here, so the stored hash is the one made
  // from the id.
  const stored = await localDb.getIndexedAccount({ id: 'hd-1--0' })
  expect(stored.idHash).toBe(await localDb.buildIndexedAccountIdHash({ indexedAccountId: 'hd-1--0' }))
})

test('an account that is added again on another network stays on the first', async () => {
  const localDb = await createDb()
  // Both calls use the same account id, so the second one meets a stored record and has to merge
  // with it.
  const add = (networkId: string) => {
    const fields = { addresses: { [networkId]: `of ${networkId}` }, networks: [networkId] }
    const accounts = [createAccount({ id: 'watching--118--a', impl: 'cosmos', ...fields })]
    return localDb.addAccountsToWallet({ walletId: 'watching', accounts })
  }
  await add('cosmos--a')
  await add('cosmos--b')
  // The lists ['cosmos--a'] and ['cosmos--b'] are joined with the stored one first, and the
  // addresses are kept by network.
  expect(await localDb.getAccount({ accountId: 'watching--118--a' })).toMatchObject({
    addresses: { 'cosmos--a': 'of cosmos--a', 'cosmos--b': 'of cosmos--b' },
    networks: ['cosmos--a', 'cosmos--b'],
  })
})

test('imported accounts are numbered, replaced, ordered and removed with their keys', async () => {
  const localDb = await createDb()
  const credential = await encryptImportedCredential({ credential: { privateKey: '11' }, password })
  // The one credential is stored again under the id of every account that is passed in.
  const add = (...accounts: DBAccount[]) =>
    localDb.addAccountsToWallet({
      walletId: 'imported',
      accounts,
      importedCredential: { credential, password },
      accountNameBuilder: ({ nextAccountId }) => `Account ${nextAccountId}`,
    })
  const ids = ['imported--60--a', 'imported--60--b', 'imported--60--c']
  const [a, b, c] = ids.map((id) => createAccount({ id }))
  // These two fields are worked out when an account is read. An account that comes in with them
  // must still get its place from the list: b is expected second, although it claims place 1.
  const derived = { accountOrder: 1, connectionInfo: undefined }
  await add(a, { ...b, ...derived })
  // A chosen name uses up no number, so the wallet's counter stays at 3 after 'Account 1' and
  // 'Account 2'.
  await add({ ...c, name: 'Chosen' })
  // The blank name of a is filled from the stored record instead of taking number 3. What comes
  // back under existsAccounts is the record from before the replacement.
  expect(await add({ ...a, xpub: 'new' })).toMatchObject({
    isOverrideAccounts: true,
    existsAccounts: [{ id: a.id, name: 'Account 1' }],
  })

  // Ids in the wallet's list that have no record any more are put after the names, so that one
  // array shows both.
  const list = async () => {
    const { accounts, removedAccountIds } = await localDb.getSingletonAccountsOfWallet({
      walletId: 'imported',
    })
    return [...accounts.map(({ name }) => name), ...(removedAccountIds ?? [])]
  }
  expect(await list()).toEqual(['Account 1', 'Account 2', 'Chosen'])
  // The first default place is 1, so 0.5 comes before it.
  await localDb.updateAccountOrder({ accountId: c.id, order: 0.5 })
  expect(await list()).toEqual(['Chosen', 'Account 1', 'Account 2'])

  // Account b now has a mnemonic besides its private key, and after its removal neither may be
  // left among the credentials.
  await localDb.saveTonImportedAccountMnemonic({ accountId: b.id, rs: credential, password })
  await localDb.removeAccount({ accountId: b.id, walletId: 'imported' })
  const credentials = await localDb.getAllCredentials()
  expect(credentials.map(({ id }) => id)).toEqual(['hd-1', a.id, c.id])

  // Removing the record directly skips the wallet's list, which still holds the id of a. The id
  // then shows up as a removed one.
  const db = await localDb.ready
  await db.write((tx) => tx.remove({ store: 'Account', id: a.id }))
  expect(await list()).toEqual(['Chosen', a.id])
  // The id whose record is already gone must leave the wallet's list as well.
  await localDb.removeAccountsByIds({ ids: [a.id, c.id] })
  expect((await localDb.getWallet({ walletId: 'imported' })).accounts).toEqual([])
})

test('single accounts stay in the order that the user gave them when others come and go', async () => {
  const localDb = await createDb()
  const walletId = 'watching'
  const add = (name: string) =>
    localDb.addAccountsToWallet({
      walletId,
      accounts: [createAccount({ id: `${walletId}--60--${name}`, name })],
    })
  const list = async () =>
    (await localDb.getSingletonAccountsOfWallet({ walletId })).accounts.map(({ name }) => name).join('')
  for (const name of ['a', 'b', 'c']) await add(name)
  // The places are 1, 2 and 3 at first. With c at 1.5 and b at 7, the order is a, c, b.
  await localDb.updateAccountOrder({ accountId: 'watching--60--c', order: 1.5 })
  await localDb.updateAccountOrder({ accountId: 'watching--60--b', order: 7 })
  expect(await list()).toBe('acb')
  await localDb.removeAccount({ walletId, accountId: 'watching--60--a' })
  expect(await list()).toBe('cb')
  // As the third in the wallet's list, d would by position alone get place 3 and land before b at
  // 7. It has to come last all the same.
  await add('d')
  expect(await list()).toBe('cbd')
})

test('an account has the name of its indexed account, which is unique in its wallet', async () => {
  const localDb = await createDb()
  await localDb.addHDNextIndexedAccount({ walletId: 'hd-1' })
  // The first two accounts belong to indexed account 0 and the third to 1; the ids differ by
  // position in the array.
  const accounts = [0, 0, 1].map((index, at) =>
    createAccount({ id: `hd-1--m/${at}`, indexedAccountId: `hd-1--${index}` }),
  )
  await localDb.addAccountsToWallet({ walletId: 'hd-1', accounts })

  const rename = (indexedAccountId: string, name: string) =>
    localDb.setAccountName({ indexedAccountId, name, shouldCheckDuplicate: true })
  // 'Account 2' is the default name of index 1. The next line gives that account its own name
  // again, which is no duplicate.
  await expect(rename('hd-1--0', 'Account 2')).rejects.toThrow('RenameDuplicateNameError')
  await rename('hd-1--1', 'Account 2')
  await rename('hd-1--0', 'Savings')

  // The accounts were stored with blank names. 'Savings' is put in when they are read, so one
  // rename reaches both.
  const { accounts: members } = await localDb.getAccountsInSameIndexedAccountId({
    indexedAccountId: 'hd-1--0',
  })
  expect(members).toMatchObject([
    { id: 'hd-1--m/0', name: 'Savings' },
    { id: 'hd-1--m/1', name: 'Savings' },
  ])
  // The accounts' own records stay, three in number, but an account whose indexed account is gone
  // is no longer handed out.
  await localDb.removeIndexedAccount({ indexedAccountId: 'hd-1--0', walletId: 'hd-1' })
  expect(await localDb.getAccountSafe({ accountId: 'hd-1--m/0' })).toBeUndefined()
  expect((await localDb.getAllAccounts()).accounts).toHaveLength(3)
})

test('an address tells whose it is, on every network that shares it', async () => {
  const localDb = await createDb()
  const networkId = 'evm--1'
  const address = '0xAb'
  const watched = createAccount({ id: 'watching--60--0xab', name: 'Watched', address })
  const own = createAccount({ id: 'hd-1--m/0', indexedAccountId: 'hd-1--0', address })
  await localDb.addAccountsToWallet({ walletId: 'watching', accounts: [watched] })
  await localDb.addAccountsToWallet({ walletId: 'hd-1', accounts: [own] })
  // The first two saves concern the same address on the same network, so both owners must survive
  // being written at once. The third is on another network, and no account 'x' is stored.
  await Promise.all([
    localDb.saveAccountAddresses({ networkId, account: watched }),
    localDb.saveAccountAddresses({ networkId, account: own }),
    localDb.saveAccountAddresses({ networkId: 'zodoradaz--0', account: createAccount({ id: 'x', address }) }),
  ])
  const find = (network: string) =>
    localDb.getAccountNameFromAddress({
      networkId: network,
      address,
      normalizedAddress: address.toLowerCase(),
    })
  // For the HD account the id is that of its indexed account. The wallet with the lower order, 3,
  // comes before the one with 6.
  const names = [
    { walletName: 'Wallet 1', accountName: 'Account 1', accountId: 'hd-1--0', order: 3 },
    { walletName: 'Watch-only', accountName: 'Watched', accountId: watched.id, order: 6 },
  ]
  expect(await find(networkId)).toEqual(names)
  // Nothing was saved for this network. It is found through the implementation that it shares with
  // 'evm--1', while 'btc--0' has another.
  expect(await find('evm--137')).toEqual(names)
  expect(await find('btc--0')).toEqual([])
  // The lookup drops an owner whose account record is gone, so one name is left.
  await localDb.removeAccount({ accountId: watched.id, walletId: 'watching' })
  expect(await find(networkId)).toEqual(names.slice(0, 1))
})

test('only accounts with both extended keys get new ones', async () => {
  const localDb = await createDb()
  const keys = { xpub: 'x', xpubSegwit: 'z' }
  // The second account has no xpubSegwit, so its xpub must stay 'x'. Reading them through
  // getAllAccounts returns plain stored records, which is why they can do without an indexed
  // account.
  const accounts = [createAccount({ id: 'hd-1--a', ...keys }), createAccount({ id: 'hd-1--b', xpub: 'x' })]
  await localDb.addAccountsToWallet({ walletId: 'hd-1', accounts })
  const xpubs = { 'hd-1--a': { xpub: 'new' }, 'hd-1--b': { xpub: 'new' } }
  await localDb.updateAccountXpub(xpubs)
  expect((await localDb.getAllAccounts()).accounts).toMatchObject([
    { xpub: 'new', xpubSegwit: 'z' },
    { xpub: 'x' },
  ])
  // An id that has no stored account makes the update fail.
  await expect(localDb.updateAccountXpub({ ...xpubs, 'hd-1--c': {} })).rejects.toMatchObject({
    className: 'LocalDBRecordNotFoundError',
  })
})
