/*
 * Tests the selector service on real background objects with stored data: how swap follows home,
 * how preferred address types spread, what the list of accounts holds and how a choice is
 * resolved. The first two tests need no accounts and start from a bare background. The last two
 * share setUp, whose wallets give the ids and counts that they expect.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import { encryptRevealableSeed } from '@secret/index'
import { settingsAtom } from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createAccountTestSet, evmAddress, password } from '../../../testing/createAccountTestSet'

const { home, swap, discover, addressInput } = EAccountSelectorSceneName
const { btc, eth, trx, zodoradaz } = presetNetworksMap
const linkedNetworkId = eth.id
const deriveType = 'default'

// The settings outlive a single test, so the swap switch turned on in the first one has to be
// reset. Spies are undone for the same reason.
afterEach(async () => {
  vi.restoreAllMocks()
  await settingsAtom.set(JOTAI_RESET)
})

/** A wallet with three accounts, of which the first has an address, and two watched ones on different chains. */
async function setUp() {
  const { backgroundApi, localDb, serviceAccount } = await createAccountTestSet()
  const rs = await encryptRevealableSeed({ rs: { entropyWithLangPrefixed: '01', seed: 'aa' }, password })
  await localDb.createHDWallet({ password, rs })
  // The wallet comes with its first account, hd-1--0. Indexes 1 and 2 add hd-1--1 and hd-1--2.
  await localDb.addIndexedAccount({ walletId: 'hd-1', indexes: [1, 2] })
  const type = EDBAccountType.SIMPLE
  const fields = { type, name: '', path: '', coinType: '60', impl: 'evm', pub: '', addresses: {} }
  // The id has to be the one that the service derives itself, or the lookup by indexed account,
  // network and address type would miss this record.
  const accountId = await serviceAccount.getDbAccountIdFromIndexedAccountId({
    indexedAccountId: 'hd-1--0',
    networkId: eth.id,
    deriveType,
  })
  const account = { ...fields, id: accountId, indexedAccountId: 'hd-1--0', address: evmAddress }
  await localDb.addAccountsToWallet({ walletId: 'hd-1', accounts: [account] })
  // The two differ in impl and in the network they were made on, so that a filter by network can
  // tell them apart.
  const watched = [
    { ...fields, id: 'watching--60--a', name: 'Safe', address: evmAddress, createAtNetwork: eth.id },
    { ...fields, id: 'watching--195--b', impl: 'tron', address: 'T', createAtNetwork: trx.id },
  ]
  await localDb.addAccountsToWallet({ walletId: 'watching', accounts: watched })
  const { serviceAccountSelector: service, simpleDb } = backgroundApi
  return { service, serviceAccount, accountId, accountValue: simpleDb.accountValue }
}

it('keeps the swap page with the home page, but for a receiver of its own', async () => {
  const { serviceAccountSelector: service, simpleDb } = createTestBackground().backgroundApi
  const { accountSelector } = simpleDb
  const sender = { walletId: 'hd-1', networkId: btc.id, deriveType: 'BIP84' }
  const swapMap = { 0: sender }
  // No home choice is stored yet, so the very same map is expected, hence toBe.
  expect(await service.mergeHomeDataToSwapMap({ swapMap })).toBe(swapMap)

  const choice = { walletId: 'hd-2', indexedAccountId: 'hd-2--0', networkId: eth.id, deriveType }
  await accountSelector.saveSelectedAccount({ sceneName: home, num: 0, selectedAccount: choice })
  // Slot 0 gives up its Bitcoin choice for that of the home page, and slot 1, which was empty, is
  // filled as well.
  expect(await service.mergeHomeDataToSwapMap({ swapMap })).toEqual({ 0: choice, 1: choice })
  // The merge worked on a copy.
  expect(swapMap).toEqual({ 0: sender })

  // The order is home 0, home 1, swap 0, swap 1, and the expected arrays below follow it.
  const slots = [home, swap].flatMap((sceneName) => [0, 1].map((num) => ({ sceneName, num })))
  const listSynced = () => Promise.all(slots.map((slot) => service.shouldSyncWithHome(slot)))
  expect(await listSynced()).toEqual([true, false, true, true])
  await settingsAtom.set((settings) => ({ ...settings, swapToAnotherAccountSwitchOn: true }))
  // With a receiver of its own, swap slot 1 no longer follows the home page.
  expect(await listSynced()).toEqual([true, false, true, false])
  // A missing map counts as an empty one, and now only slot 0 is filled.
  expect(await service.mergeHomeDataToSwapMap({})).toEqual({ 0: choice })
})

it('has one preferred address type for a network in all places that follow it', async () => {
  const { serviceAccountSelector: service, simpleDb } = createTestBackground().backgroundApi
  const { accountSelector } = simpleDb
  // The spy still calls the real method, so what is saved can be read back further down.
  const save = vi.spyOn(accountSelector, 'saveGlobalDeriveType')
  const selectedAccount = { walletId: 'hd-1', networkId: btc.id, deriveType: 'BIP86' }
  // Neither of these two scenes saves its type as the preferred one. The imported wallet below is
  // turned down even in the home scene.
  await service.saveGlobalDeriveType({ selectedAccount, sceneName: addressInput })
  await service.saveGlobalDeriveType({ selectedAccount, sceneName: discover })
  const imported = { ...selectedAccount, walletId: 'imported' }
  await service.saveGlobalDeriveType({ selectedAccount: imported, sceneName: home })
  expect(save).not.toHaveBeenCalled()
  await service.saveGlobalDeriveType({ selectedAccount, sceneName: home })
  // BIP86 is preferred already by now, so this call adds no write and the count stays at one.
  await service.saveGlobalDeriveType({ selectedAccount, sceneName: swap })
  expect(save).toHaveBeenCalledTimes(1)

  const fix = async (sceneName: EAccountSelectorSceneName) => {
    const stored = { ...selectedAccount, deriveType: 'BIP84' }
    // One case each: a choice that can follow, a wallet that never does, a choice without a type
    // and one without a network.
    const selectedAccountsMapInDB = {
      0: stored,
      1: { ...stored, walletId: 'imported' },
      2: { networkId: eth.id },
      3: { deriveType: 'BIP84' },
    }
    const fixed = await service.fixDeriveTypesForInitAccountSelectorMap({
      selectedAccountsMapInDB,
      sceneName,
    })
    // The map is changed in place, so the same object has to come back.
    expect(fixed).toBe(selectedAccountsMapInDB)
    return Object.values(fixed).map((choice) => choice?.deriveType)
  }
  // Only the first choice differs between the scenes: home takes the preferred BIP86, discover
  // keeps its BIP84. The last one has no network and is left alone in both.
  expect(await fix(home)).toEqual(['BIP86', 'default', 'default', 'BIP84'])
  expect(await fix(discover)).toEqual(['BIP84', 'default', 'default', 'BIP84'])
})

it("lists a wallet's accounts with their addresses and values", async () => {
  const { service, accountId, accountValue } = await setUp()
  // The value is stored under the id of the indexed account, the same id that the list asks with.
  const value = { accountId: 'hd-1--0', value: { a: '1' }, currency: 'usd' }
  await accountValue.updateAllNetworkAccountValue(value)
  const query = { focusedWallet: 'hd-1', linkedNetworkId, deriveType }
  // The two networks differ on purpose: addresses come from Ethereum, while the merge setting is
  // that of Bitcoin.
  const list = await service.buildAccountSelectorAccountsListData({ ...query, selectedNetworkId: btc.id })
  // The empty object matches whatever the third account holds, but the array must still have three
  // items.
  expect(list).toMatchObject({
    sectionData: [{ data: [{ id: 'hd-1--0', linkedAccount: { id: accountId } }, { id: 'hd-1--1' }, {}] }],
    focusedWalletInfo: { wallet: { id: 'hd-1' } },
    accountsCount: 3,
    accountsValue: [value],
    mergeDeriveAssetsEnabled: true,
  })
  // An account without an address stays in the list, with the field present but undefined.
  expect(list.sectionData[0]?.data[1]).toHaveProperty('linkedAccount', undefined)

  // Reading the values of watched accounts fails from here on. The lists must come through all the
  // same, with no values.
  vi.spyOn(accountValue, 'getAccountsValue').mockRejectedValue(new Error('Broken'))
  const listWatched = async (options: { othersNetworkId?: string; keepAllOtherAccounts?: boolean }) => {
    const watched = { focusedWallet: 'watching', deriveType, ...options }
    const { accountsCount, accountsValue } = await service.buildAccountSelectorAccountsListData(watched)
    expect(accountsValue).toEqual([])
    return accountsCount
  }
  // The Tron account is left out for Ethereum. It returns when all accounts are wanted, or with
  // the third network, which turns the filter off.
  expect(await listWatched({ othersNetworkId: eth.id })).toBe(1)
  expect(await listWatched({ othersNetworkId: eth.id, keepAllOtherAccounts: true })).toBe(2)
  expect(await listWatched({ othersNetworkId: zodoradaz.id })).toBe(2)
  expect(await service.getFocusedWalletInfo({ focusedWallet: 'hd-9' })).toBeUndefined()
})

it('resolves a choice as far as it exists', async () => {
  const { service, serviceAccount, accountId } = await setUp()
  const resolve = async (selectedAccount: Parameters<typeof build>[0]['selectedAccount']) =>
    (await build({ selectedAccount })).activeAccount
  // The method needs its service as this, so it is bound before being called on its own.
  const build = service.buildActiveAccountInfoFromSelectedAccount.bind(service)
  const choice = { walletId: 'hd-1', indexedAccountId: 'hd-1--0', networkId: eth.id }

  // The address type is still that of another network.
  expect(await resolve({ ...choice, deriveType: 'BIP86' })).toMatchObject({
    ready: true,
    account: { id: accountId, address: expect.stringMatching(new RegExp(evmAddress, 'i')) },
    accountName: 'Account 1',
    wallet: { id: 'hd-1' },
    network: { id: eth.id },
    vaultSettings: { impl: 'evm' },
    deriveType,
  })
  const onAllNetworks = await resolve({ ...choice, networkId: zodoradaz.id })
  expect(onAllNetworks.account?.address).toBe('AllNetworkMockAddress')
  // The second account has no record on Ethereum, yet its name is known from the indexed account.
  expect(await resolve({ ...choice, indexedAccountId: 'hd-1--1' })).toMatchObject({
    account: undefined,
    accountName: 'Account 2',
  })

  const watched = { walletId: 'watching', othersWalletAccountId: 'watching--60--a' }
  expect(await resolve({ ...watched, networkId: eth.id })).toMatchObject({ account: { name: 'Safe' } })
  // The account can't be used on Bitcoin, but its stored record is found by id, whatever the
  // network.
  expect(await resolve({ ...watched, networkId: btc.id })).toMatchObject({
    account: undefined,
    dbAccount: { name: 'Safe' },
  })
  // An empty choice is resolved too: ready is true although nothing was found.
  expect(await resolve({})).toMatchObject({ ready: true, account: undefined, wallet: undefined })

  // An address that was never indexed is the user's own as soon as its account is shown.
  const owners = () => serviceAccount.getAccountNameFromAddress({ networkId: eth.id, address: evmAddress })
  // The address is saved without being awaited, so it may turn up only after the choice was
  // resolved. That is why this polls.
  await expect.poll(owners).toContainEqual(expect.objectContaining({ accountId: 'hd-1--0' }))
})
