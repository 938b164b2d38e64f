/*
 * Checks how fresh Bitcoin addresses are paged, synchronised and traced back to the account that
 * used them. Every test sets up its own background around the same account, with a test vault
 * whose derived addresses are predictable. Where records are needed, they are written to the
 * simple database first, and the service is then judged by its answers, its calls or what it left
 * in the store.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import { settingsPersistAtom } from '@background/states/atoms'
import { createTestVault } from '@chains/testing/testVault'
import { vaultFactory } from '@chains/vaultFactory'
import { EDecodedTxActionType, EDecodedTxStatus } from '@shared/enums/decodedTx'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { BtcFreshAddress } from '@shared/types/btcFreshAddress'
import type { DBAccount } from '@shared/types/dbAccount'

const networkId = presetNetworksMap.btc.id
const accountId = "hd-1--m/84'/0'/0'"
const dbAccount: DBAccount = {
  id: accountId,
  name: 'Savings',
  indexedAccountId: 'hd-1--0',
  path: "m/84'/0'/0'",
  coinType: '0',
  impl: 'btc',
  pub: '',
  xpub: 'xpub',
  address: 'bc1first',
  addresses: {},
}
/**
 * The account has no xpubSegwit of its own, so its records are kept under the plain xpub. With
 * another value here the service would not find them.
 */
const key = { networkId, xpubSegwit: 'xpub' }

/**
 * With change 1 the item lies on the change branch: createItem(0, 1) is named "bc1-1-0" and ends
 * in "/1/0". It has no address yet, which means that the app has not derived one.
 */
const createItem = (index: number, change = 0): BtcFreshAddress => ({
  name: `bc1-${change}-${index}`,
  path: `m/84'/0'/0'/${change}/${index}`,
  relPath: `${change}/${index}`,
})
const createItems = (count: number) => Array.from({ length: count }, (_, index) => createItem(index))

afterEach(() => vi.restoreAllMocks())

function setUp() {
  const { backgroundApi } = createTestBackground()
  const { serviceAccount, serviceFreshAddress: service, simpleDb } = backgroundApi
  vi.spyOn(serviceAccount, 'getDBAccount').mockResolvedValue(dbAccount)
  vi.spyOn(serviceAccount, 'getDBAccountSafe').mockResolvedValue(dbAccount)
  const vault = createTestVault()
  vi.spyOn(vaultFactory, 'getVaultWithoutCache').mockResolvedValue(vault)
  // The cached getter could still hand out the vault of an earlier test, so it is emptied for the
  // mock above to be used.
  vaultFactory.getVault.clear()
  // The prefix tells a derived address apart from the name of an item and from an address already
  // in the store.
  const derive = vi
    .spyOn(vault, 'deriveAddressesByPaths')
    .mockImplementation(async ({ paths }) => Object.fromEntries(paths.map((path) => [path, `own ${path}`])))
  return { backgroundApi, service, simpleDb, vault, derive }
}

it('pages through used addresses and remembers those that it derived', async () => {
  const { service, simpleDb, derive } = setUp()
  const used = createItems(25)
  // Marked as derived by the app, so its address must be kept. The next item has an address
  // without that mark and must be derived afresh.
  used[21] = { ...used[21], address: 'checked', isDerivedByApp: true }
  used[22] = { ...used[22], address: 'wrong' }
  const change = { used: [], unused: [createItem(0, 1)] }
  const record = { fresh: { used, unused: [createItem(25)] }, change }
  await simpleDb.btcFreshAddress.updateBTCFreshAddresses({ ...key, value: record })

  const read = (page: number, pageSize = 10) =>
    service.getBtcUsedAddressesByPage({ accountId, networkId, page, pageSize })
  // Pages count from 1. Page 0 or a page size of 0 gives a total of 0, while a page past the end
  // keeps the real total: page 4 would start at item 30 of 25.
  expect(await read(0)).toEqual({ total: 0, items: [] })
  expect(await read(1, 0)).toEqual({ total: 0, items: [] })
  expect(await read(4)).toEqual({ total: 25, items: [] })
  expect(derive).not.toHaveBeenCalled()

  // Page 3 starts at item 20 and holds the last five.
  const { total, items } = await read(3)
  const own = (index: number) => `own ${createItem(index).path}`
  const addresses = [own(20), 'checked', own(22), own(23), own(24)]
  expect([total, items.map(({ address }) => address)]).toEqual([25, addresses])
  const stored = await simpleDb.btcFreshAddress.getBTCFreshAddresses(key)
  // Starts one item before the page: item 19 still has no address, so only the page that was read
  // is filled in.
  expect(stored?.fresh.used.slice(19).map(({ address }) => address)).toEqual([undefined, ...addresses])
  expect(stored).toMatchObject({ fresh: { unused: record.fresh.unused }, change })
  // Reading the page again must be served from the store, without deriving a second time.
  await read(3)
  expect(derive).toHaveBeenCalledTimes(1)

  const next = await service.getBtcUnusedAddressesByPage({ accountId, networkId, page: 1, pageSize: 10 })
  expect([next.total, next.items.map(({ address }) => address)]).toEqual([1, [own(25)]])
})

it('never offers an address again that a payment still under way uses', async () => {
  const { service, simpleDb, vault } = setUp()
  // The address that the app derived has to survive the synchronisation, though the fetched item
  // of the same path comes without one.
  const derived = { ...createItem(1), address: createItem(1).name, isDerivedByApp: true }
  const change = { used: [], unused: [createItem(0, 1), createItem(1, 1)] }
  const known = { fresh: { used: [], unused: [derived] }, change }
  await simpleDb.btcFreshAddress.updateBTCFreshAddresses({ ...key, value: known })
  // The fetched lists still count the first change address as unused, as they take no notice of
  // the pending payment.
  const fetched = { fresh: { used: [createItem(0)], unused: [createItem(1), createItem(2)] }, change }
  vi.spyOn(vault, 'fetchFreshAddresses').mockResolvedValue(fetched)
  // Pays to "bc1-1-0", the first change address, which therefore has to move to the used ones.
  const transfer = { from: 'bc1first', to: createItem(0, 1).name, amount: '1' }
  const token = { tokenIdOnNetwork: '', icon: '', name: '', symbol: 'BTC' }
  const sides = { from: '', to: '', sends: [{ ...transfer, ...token }], receives: [] }
  const decodedTx = {
    txid: '',
    owner: '',
    signer: '',
    nonce: 0,
    accountId,
    networkId,
    extraInfo: null,
    actions: [],
    outputActions: [{ type: EDecodedTxActionType.ASSET_TRANSFER, assetTransfer: sides }],
    status: EDecodedTxStatus.Pending,
  }
  await simpleDb.localHistory.saveLocalHistoryTxs({
    networkId,
    accountAddress: 'bc1first',
    pendingTxs: [{ id: 'a', isLocalCreated: true, decodedTx }],
  })

  await service.syncBTCFreshAddress({ networkId, accountId, deriveType: 'default' })
  // Fetched data decides what is used, with two corrections: item 1 keeps its derived address, and
  // the change address of the pending payment is moved.
  expect(await simpleDb.btcFreshAddress.getBTCFreshAddresses(key)).toEqual({
    fresh: { used: [createItem(0)], unused: [derived, createItem(2)] },
    change: { used: [createItem(0, 1)], unused: [createItem(1, 1)] },
  })
})

it('starts the synchronisation for all address types, and only where it is wanted', async () => {
  const { backgroundApi, service } = setUp()
  const { serviceAccount, serviceNetwork } = backgroundApi
  const offered = vi.spyOn(serviceNetwork, 'containsNetwork').mockResolvedValue(true)
  // The matchers only fill fields that the types require.
  const account = { ...dbAccount, addressDetail: expect.anything() }
  const item = { deriveInfo: expect.anything(), account }
  vi.spyOn(serviceAccount, 'getNetworkAccountsInSameIndexedAccountIdWithDeriveTypes').mockResolvedValue({
    network: presetNetworksMap.btc,
    networkAccounts: ['default', 'BIP86'].map((deriveType) => ({ ...item, deriveType })),
  })
  // Each synchronisation fails, yet the start must not reject, and the failure of one address type
  // must not hold back the other.
  const sync = vi.spyOn(service, 'syncBTCFreshAddress').mockRejectedValue(new Error('Offline'))
  const start = (ofNetwork: string) =>
    service.syncBTCFreshAddressByIndexedAccountId({ indexedAccountId: 'hd-1--0', networkId: ofNetwork })

  // Three cases in which nothing may start: a network of another kind, a Bitcoin network that is
  // not offered, and the setting switched off. The refusal below holds for a single call, so the
  // last case depends on the setting alone.
  await start(presetNetworksMap.eth.id)
  offered.mockResolvedValueOnce(false)
  await start(networkId)
  await settingsPersistAtom.set((settings) => ({ ...settings, enableBTCFreshAddress: false }))
  await start(networkId)
  await settingsPersistAtom.set((settings) => ({ ...settings, enableBTCFreshAddress: true }))
  expect(sync).not.toHaveBeenCalled()
  // Started from this network, the synchronisation still runs with the id of the Bitcoin network.
  await start(presetNetworksMap.zodoradaz.id)
  expect(sync.mock.calls).toEqual(
    ['default', 'BIP86'].map((deriveType) => [{ networkId, accountId, deriveType }]),
  )
})

it('names the account that used an address, unless the list is all that says so', async () => {
  const { backgroundApi, service, simpleDb, derive } = setUp()
  vi.spyOn(backgroundApi.localDb, 'getAllAccounts').mockResolvedValue({ accounts: [dbAccount] })
  // The name does not match the path: deriving index 1 gives "bc1-0-1", not the name stored here.
  const ofThief = { ...createItem(1), name: 'bc1thief' }
  const value = { fresh: { used: [createItem(0), ofThief], unused: [] }, change: { used: [], unused: [] } }
  await simpleDb.btcFreshAddress.updateBTCFreshAddresses({ ...key, value })
  const patch = { lastUsedAccountName: 'Savings', lastUsedAccountId: 'hd-1--0', lastUsedWalletName: 'Wallet' }
  await simpleDb.btcFreshAddressMeta.updateRecord({ ...key, patch })
  // Returns what the account's own key would give for both paths, so the first item is confirmed
  // and the second is not.
  derive.mockImplementation(async () => ({
    [createItem(0).path]: createItem(0).name,
    [createItem(1).path]: createItem(1).name,
  }))
  const find = (address: string) => service.getAccountNameFromFreshAddress({ address, networkId })
  // The first address is listed and confirmed by deriving. The second is only listed. The third is
  // what deriving gives for index 1, but no item of the list has that name, so it gets no account
  // either.
  expect(await Promise.all([find('bc1-0-0'), find('bc1thief'), find('bc1-0-1')])).toEqual([
    [{ accountName: 'Savings', accountId: 'hd-1--0', walletName: 'Wallet' }],
    [],
    [],
  ])
})
