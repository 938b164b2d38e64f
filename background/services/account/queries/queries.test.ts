/*
 * Runs the account queries against a test background with a database, mostly on one HD wallet with
 * two indexed accounts. Where a test needs records that are half gone, it writes to the database
 * directly, past the methods that would keep them consistent. Two results settle in the background
 * and are polled for.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import { deviceHelpers } from '@hardware-sdk/deviceHelpers'
import { createAccount } from '@chains/testing/testVault'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { LocalDBRecordNotFoundError } from '@shared/errors'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { DBAccount } from '@shared/types/dbAccount'
import { EFirmwareType } from '@shared/enums/firmwareType'
import { evmAddress } from '../../../testing/createAccountTestSet'
import { createHdTestSet } from '../../../testing/createHdTestSet'

const { eth, polygon, btc, kaspa, zodoradaz } = presetNetworksMap
const indexedAccountId = 'hd-1--0'
/**
 * The account of hd-1--0 for the default derive type on EVM networks.
 */
const accountId = "hd-1--m/44'/60'/0'/0/0"
const onEth = { networkId: eth.id, deriveType: 'default' }

const single = (account: Partial<DBAccount>) =>
  createAccount({ type: EDBAccountType.SIMPLE, name: 'Safe', path: '', ...account })

// Puts back the firmware spy of the last test, so that it doesn't leak into others.
afterEach(() => vi.restoreAllMocks())

/** The first of two indexed accounts has its account, under a name that the user chose. */
async function setUp() {
  const testSet = await createHdTestSet()
  const { localDb, serviceAccount, backgroundApi } = testSet
  await serviceAccount.addHDOrHWAccountsFn({ walletId: 'hd-1', ...onEth, indexedAccountId })
  // Index 1 gets no account, which makes hd-1--1 the missing case in the tests below.
  await localDb.addIndexedAccount({ walletId: 'hd-1', indexes: [1] })
  await serviceAccount.setAccountName({ indexedAccountId, name: 'Rent' })
  return { ...testSet, serviceAccount: backgroundApi.serviceAccount }
}

it('finds the account of an index on a network, and makes one up for all of them', async () => {
  const { serviceAccount, localDb } = await setUp()
  const getAccount = (networkId: string) =>
    serviceAccount.getNetworkAccount({ indexedAccountId, networkId, deriveType: 'default' })
  // The account was added on Ethereum. It is found on Polygon too, because both networks derive
  // the same id.
  const account = await getAccount(polygon.id)
  expect(account).toMatchObject({ id: accountId, name: 'Rent', addressDetail: { networkId: polygon.id } })
  expect(account.address.toLowerCase()).toBe(evmAddress)

  const mocked = await getAccount(zodoradaz.id)
  expect(mocked).toMatchObject({ name: 'Rent', pathIndex: 0, address: 'AllNetworkMockAddress' })
  // The made-up account can be fetched again by its own id, whereas the id of the real Ethereum
  // account is refused on all networks.
  expect(await serviceAccount.getAccount({ accountId: mocked.id, networkId: zodoradaz.id })).toEqual(mocked)
  await expect(serviceAccount.getAccount({ accountId, networkId: zodoradaz.id })).rejects.toThrow('not match')

  // Without known records, a missing account is an error that passes through from the database.
  await expect(serviceAccount.getNetworkAccount({ indexedAccountId: 'hd-1--1', ...onEth })).rejects.toThrow(
    LocalDBRecordNotFoundError,
  )
  await expect(serviceAccount.getNetworkAccount({ networkId: eth.id })).rejects.toThrow('missing')

  // The bare records of the database don't know their indexed account's name.
  const { accounts: allDbAccounts } = await localDb.getAllAccounts()
  // With the skip flag and a list that isn't empty, hd-1--1 is left out instead of failing, and
  // one account remains for two ids.
  const known = { allDbAccounts, skipDbQueryIfNotFoundFromAllDbAccounts: true }
  const indexedAccountIds = ['hd-1--1', indexedAccountId]
  expect(
    (await serviceAccount.getAccountsByIndexedAccounts({ indexedAccountIds, ...onEth, ...known })).accounts,
  ).toMatchObject([{ id: accountId, name: 'Rent' }])
  const onNetworks = await serviceAccount.getNetworkAccountsInSameIndexedAccountId({
    indexedAccountId,
    networkIds: [btc.id, eth.id],
  })
  // There is no account on Bitcoin, but its entry stays in place, so the result still lines up
  // with networkIds.
  expect(onNetworks.map(({ network, account: found }) => [network.id, found?.id])).toEqual([
    [btc.id, undefined],
    [eth.id, accountId],
  ])
})

it('lists what a wallet has on a network by address type', async () => {
  const { serviceAccount } = await setUp()
  const list = async (networkId: string) => {
    const accounts = await serviceAccount.getWalletAccountsByDeriveType({ walletId: 'hd-1', networkId })
    return Object.entries(accounts).map(([type, items]) => [type, items.map(({ account }) => account.name)])
  }
  // The second index is added first, to show that the list follows the wallet's indexed accounts
  // and not the order of creation.
  for (const id of ['hd-1--1', indexedAccountId]) {
    await serviceAccount.addHDOrHWAccountsFn({
      walletId: 'hd-1',
      networkId: kaspa.id,
      deriveType: 'kaspaOfficial',
      indexedAccountId: id,
    })
  }
  // Nobody named the second indexed account, so it has the default name for index 1.
  expect(await list(kaspa.id)).toEqual([['kaspaOfficial', ['Rent', 'Account 2']]])
  expect(await list(polygon.id)).toEqual([['default', ['Rent']]])
  // Bitcoin's derive types have no accounts here, so none of them appears, not even with an empty
  // list.
  expect(await list(btc.id)).toEqual([])
})

it('shows single accounts on their own network, and forgets those that are gone', async () => {
  const { serviceAccount, localDb } = await setUp()
  // The first fits all EVM networks, the second has an address that can't be read, and the third
  // doesn't say on which network it was created.
  const accounts = [
    single({ id: 'watching--60--a', createAtNetwork: polygon.id }),
    single({ id: 'watching--0--b', impl: 'btc', address: 'unreadable', createAtNetwork: btc.id }),
    single({ id: 'watching--60--c' }),
  ]
  await localDb.addAccountsToWallet({ walletId: 'watching', accounts })
  const onAll = (id: string) => serviceAccount.getAccount({ accountId: id, networkId: zodoradaz.id })
  expect((await onAll('watching--60--a')).addressDetail.networkId).toBe(polygon.id)
  await expect(onAll('watching--60--c')).rejects.toThrow('no network')

  const db = await localDb.ready
  // Removes just the record. The wallet still lists the id, which is the state the query has to
  // clean up.
  await db.write((tx) => tx.remove({ store: 'Account', id: 'watching--60--c' }))
  const listed = await serviceAccount.getSingletonAccountsOfWallet({
    walletId: 'watching',
    activeNetworkId: eth.id,
  })
  // The first account fits the active network and is shown there. The second belongs to Bitcoin,
  // where its address fails, so it comes back as the bare record without a detail.
  expect(listed.accounts.map(({ id, addressDetail }) => [id, addressDetail?.networkId])).toEqual([
    ['watching--60--a', eth.id],
    ['watching--0--b', undefined],
  ])
  // The query doesn't wait for its clean-up, so the wallet is polled until two of the three ids
  // are left.
  await vi.waitFor(
    async () => expect((await localDb.getWallet({ walletId: 'watching' })).accounts).toHaveLength(2),
    10_000,
  )
})

it('tells accounts apart from what is left of removed ones', async () => {
  const { serviceAccount, localDb } = await setUp()
  // One account of a wallet that doesn't exist, and one URL account.
  const orphans = [
    single({ id: "hd-9--m/44'/60'/0'/0/0", indexedAccountId: 'hd-9--0' }),
    single({ id: 'watching--url' }),
  ]
  const db = await localDb.ready
  await db.write((tx) => {
    for (const record of orphans) tx.add({ store: 'Account', record })
    tx.add({
      store: 'IndexedAccount',
      record: { id: 'hd-9--0', idHash: '', walletId: 'hd-9', name: '', index: 0 },
    })
    // This indexed account has no account and its wallet is still there, so its removal adds
    // nothing to the lists of removed ones.
    tx.remove({ store: 'IndexedAccount', id: 'hd-1--1' })
  })
  const idsOf = (records: { id: string }[] = []) => records.map(({ id }) => id)
  const all = await serviceAccount.getAllAccounts({ filterRemoved: true })
  // The name comes from the indexed account. The URL account is in neither this list nor the one
  // of removed accounts.
  expect(all.accounts).toMatchObject([{ id: accountId, name: 'Rent' }])
  expect(idsOf(all.accountsRemoved)).toEqual(["hd-9--m/44'/60'/0'/0/0"])
  expect(idsOf(all.indexedAccountsRemoved)).toEqual(['hd-9--0'])
  // Without the filter, all three records come back: the real account and both orphans.
  expect((await serviceAccount.getAllAccounts()).accounts).toHaveLength(3)
  // An empty wallet list is taken as not loaded, so even hd-9--0 isn't reported as removed.
  const unloaded = await serviceAccount.getAllIndexedAccounts({ allWallets: [], filterRemoved: true })
  expect(unloaded.indexedAccountsRemoved).toEqual([])
})

it('has one key for an account on all EVM networks, which follows the account', async () => {
  const { serviceAccount, localDb } = await setUp()
  const getKey = (id: string, networkId: string) =>
    serviceAccount.getAccountXpubOrAddress({ accountId: id, networkId })
  expect(await getKey(accountId, eth.id)).toBe(evmAddress)
  expect(await getKey(accountId, polygon.id)).toBe(evmAddress)
  // There is no such account, so both the public key and the address fail, which gives null
  // instead of an error.
  expect(await getKey('hd-1--unknown', eth.id)).toBeNull()
  // The same id is stored twice with different addresses. A key remembered by account id alone
  // would fail on the second round.
  for (const address of [evmAddress, evmAddress.replace('f39f', 'f390')]) {
    const accounts = [single({ id: 'watching--url', address })]
    await localDb.addAccountsToWallet({ walletId: 'watching', accounts })
    expect(await getKey('watching--url', eth.id)).toBe(address)
  }
})

it('finds the names behind an address, also after they changed', async () => {
  const { serviceAccount } = await setUp()
  // Upper case after the 0x, so the name is found only if the case of the address doesn't matter.
  const address = `0x${evmAddress.slice(2).toUpperCase()}`
  const getNames = async () =>
    (await serviceAccount.getAccountNameFromAddress({ networkId: eth.id, address })).map(
      ({ walletName, accountName }) => `${walletName} / ${accountName}`,
    )
  // Polled, as the names needn't be there right after the account was added. After the renaming
  // below there is no such wait: the new name has to show at once.
  await vi.waitFor(async () => expect(await getNames()).toEqual(['Savings / Rent']), 10_000)
  await serviceAccount.setAccountName({ indexedAccountId, name: 'Food' })
  expect(await getNames()).toEqual(['Savings / Food'])
})

// Each row has a selection, a network and the expected impl, where undefined means that the
// selection can be used. The row with the id ending in "gone" has no record and no impl, so it
// passes.
it.each([
  [{ walletId: 'watching' }, btc, undefined],
  [{ walletId: 'imported' }, eth, 'evm'],
  [{ accountId: 'imported--60--a', accountImpl: 'evm' }, eth, undefined],
  [{ accountId: 'imported--60--a', accountImpl: 'evm' }, btc, 'btc'],
  [{ accountId: 'imported--60--a', accountImpl: 'zodoradaz' }, btc, undefined],
  [{ accountId: 'imported--60--gone' }, btc, undefined],
  [{ accountId }, btc, undefined],
  [{ walletId: 'hw-1', featuresInfoCache: {} }, btc, undefined],
  [{ walletId: 'hw-1', featuresInfoCache: {} }, eth, 'evm'],
])('tells whether %j can be used on a network', async (selection, { id: activeNetworkId }, networkImpl) => {
  const { serviceAccount } = createTestBackground().backgroundApi
  // Every device reports Bitcoin-only firmware, which is why hw-1 passes on Bitcoin and is refused
  // on Ethereum.
  vi.spyOn(deviceHelpers, 'getFirmwareType').mockResolvedValue(EFirmwareType.BitcoinOnly)
  const answer = await serviceAccount.checkAccountNetworkNotSupported({ ...selection, activeNetworkId })
  expect(answer?.networkImpl).toBe(networkImpl)
})
