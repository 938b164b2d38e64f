/*
 * Checks how accounts are spread over networks, mostly through the services of a test background.
 * The first two tests store HD accounts and then query them. The third replaces service methods
 * with spies to look at the filtering alone, and the last hands `findAccountsOnNetworks` accounts
 * that were built by hand. Between them they cover accounts that don't exist yet, networks that
 * are switched off, several derive types and missing arguments.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import { createAccount } from '@chains/testing/testVault'
import { LOCAL_NETWORK_IDS } from '@shared/constants/buildSettings'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { evmAddress } from '../../../testing/createAccountTestSet'
import { createHdTestSet } from '../../../testing/createHdTestSet'
import { findAccountsOnNetworks } from './findAccountsOnNetworks'

const { eth, polygon, bsc, btc, kaspa, localtest, zodoradaz } = presetNetworksMap
/**
 * This id asks for the view of all networks, so queries with it need no `deriveType`.
 */
const networkId = zodoradaz.id
const indexedAccountId = 'hd-1--0'

afterEach(() => vi.restoreAllMocks())

it('spreads one stored account over the networks that the user wants to see', async () => {
  const { backgroundApi } = await createHdTestSet()
  const { serviceAccount, serviceAllNetwork } = backgroundApi
  const query = { accountId: '', networkId, indexedAccountId }
  const empty = await serviceAllNetwork.getAllNetworkAccounts(query)
  const emptyAccount = empty.accountsInfo.find((account) => account.networkId === eth.id)
  expect(emptyAccount).toMatchObject({ apiAddress: '', deriveType: 'default' })
  expect(emptyAccount?.dbAccount).toBeUndefined()

  const onEth = { networkId: eth.id, deriveType: 'default' }
  await serviceAccount.addHDOrHWAccountsFn({ walletId: 'hd-1', ...onEth, indexedAccountId })
  // The two maps hold opposite values: `localtest` is on and `bsc` is off. Networks in neither
  // map, such as eth and polygon, are still expected in the view.
  await serviceAllNetwork.updateAllNetworksState({
    enabledNetworks: { [localtest.id]: true, [bsc.id]: false },
    disabledNetworks: { [localtest.id]: false, [bsc.id]: true },
  })
  const { id: accountId } = await serviceAccount.getMockedAllNetworkAccount({ indexedAccountId })
  // Only the id of the mock account is passed, so the indexed account has to be worked out from
  // it.
  const { accountsInfo } = await serviceAllNetwork.getAllNetworkAccountsWithEnabledNetworks({
    accountId,
    networkId,
  })
  const shownIds = accountsInfo.map((account) => account.networkId)
  expect(shownIds).toEqual(expect.arrayContaining([eth.id, polygon.id, localtest.id]))
  expect(shownIds).not.toContain(bsc.id)
  // `flatMap` flattens an empty array to nothing, so networks without an account drop out here
  // instead of adding '' to the set.
  const ownAddresses = accountsInfo.flatMap(({ apiAddress }) => apiAddress || [])
  expect(new Set(ownAddresses)).toEqual(new Set([evmAddress]))

  const build = async (options: object) =>
    (await serviceAllNetwork.buildAllNetworkAccountsForApiParam({ ...query, ...options })).allNetworkAccounts
  // No `networksEnabledOnly` is passed, yet the list equals the enabled networks, in the same
  // order: this call turns it on by default.
  expect((await build({})).map((account) => account.networkId)).toEqual(shownIds)
  const mainAccounts = await build({ withoutAccountId: true, excludeTestNetwork: true })
  // `toContainEqual` treats undefined keys as absent, so it would accept a record without
  // `accountXpub` as well. An `accountId` with a value would fail it.
  expect(mainAccounts).toContainEqual({
    networkId: eth.id,
    accountAddress: evmAddress,
    accountXpub: undefined,
  })
  const mainIds = shownIds.filter((id) => !LOCAL_NETWORK_IDS.includes(id))
  expect(mainAccounts.map((account) => account.networkId)).toEqual(mainIds)

  const onOne = { ...query, networkId: polygon.id }
  await expect(serviceAllNetwork.getAllNetworkAccounts(onOne)).rejects.toThrow('deriveType is required')
  const one = await serviceAllNetwork.getAllNetworkAccounts({ ...onOne, deriveType: 'default' })
  expect(one.accountsInfo).toMatchObject([{ networkId: polygon.id, apiAddress: evmAddress }])
})

it('keeps the coins of every address type on the home screen, whichever is chosen', async () => {
  const { serviceAccount, serviceAllNetwork, serviceNetwork } = (await createHdTestSet()).backgroundApi
  const add = (deriveType: string) =>
    serviceAccount.addHDOrHWAccountsFn({
      walletId: 'hd-1',
      networkId: kaspa.id,
      deriveType,
      indexedAccountId,
    })
  await add('default')
  await add('kaspaOfficial')
  const { id: accountId } = await serviceAccount.getMockedAllNetworkAccount({ indexedAccountId })
  // Both accounts stay stored and only the user's choice changes. The same two types have to come
  // back each time, because `networksEnabledOnly` keeps stored accounts of a type that wasn't
  // chosen.
  for (const deriveType of ['default', 'kaspaOfficial']) {
    await serviceNetwork.saveGlobalDeriveTypeForNetwork({ networkId: kaspa.id, deriveType })
    const query = { accountId, networkId }
    const { accountsInfo } = await serviceAllNetwork.getAllNetworkAccountsWithEnabledNetworks(query)
    const ofKaspa = accountsInfo.filter((one) => one.networkId === kaspa.id && one.dbAccount)
    expect(ofKaspa.map((one) => one.deriveType)).toEqual(['default', 'kaspaOfficial'])
  }
})

it('leaves out networks that the wallet can not use, and asks for an indexed account', async () => {
  const { serviceAllNetwork, serviceNetwork } = createTestBackground().backgroundApi
  const accountsInfo = [eth, btc].map(({ id }) => ({
    accountId: 'hw-1--a',
    networkId: id,
    deriveType: 'default',
    apiAddress: '',
  }))
  // The code under test reaches this method through the service, so the spy takes the place of the
  // whole search for accounts.
  vi.spyOn(serviceAllNetwork, 'getAllNetworkAccounts').mockResolvedValue({ accountsInfo })
  const findIncompatible = vi
    .spyOn(serviceNetwork, 'getNetworkIdsCompatibleWithWalletId')
    .mockResolvedValue({ networkIdsCompatible: [btc.id], networkIdsIncompatible: [eth.id] })
  const { allNetworkAccounts } = await serviceAllNetwork.buildAllNetworkAccountsForApiParam({
    accountId: 'hw-1--a',
    networkId,
    excludeIncompatibleWithWalletAccounts: true,
  })
  expect(allNetworkAccounts).toMatchObject([{ networkId: btc.id }])
  // The wallet id is taken from the account id: 'hw-1--a' gives 'hw-1'.
  expect(findIncompatible).toHaveBeenCalledWith({ walletId: 'hw-1', networkIds: [eth.id, btc.id] })
  await expect(serviceAllNetwork.getAllNetworkDbAccounts({ networkId })).rejects.toThrow(
    'indexedAccountId is required',
  )
})

it('shows the chosen way of deriving, and others where a chain adds them up', async () => {
  const { backgroundApi } = createTestBackground()
  const { serviceAccount, serviceNetwork } = backgroundApi
  // BIP84 is the chosen type. BIP86 can show up below only because the network merges its derive
  // types, since `allTypes` isn't passed.
  await serviceNetwork.saveGlobalDeriveTypeForNetwork({ networkId: btc.id, deriveType: 'BIP84' })
  const getId = (id: string, deriveType: string) =>
    serviceAccount.getDbAccountIdFromIndexedAccountId({ indexedAccountId, networkId: id, deriveType })
  // The search computes ids with this same method, which is why the handmade accounts are found.
  const ids = await Promise.all([getId(btc.id, 'BIP86'), getId(btc.id, 'BIP84')])
  const dbAccounts = ids.map((id) => createAccount({ id }))
  const find = async (networkIds: string[]) =>
    (await findAccountsOnNetworks({ backgroundApi, networkIds, dbAccounts, indexedAccountId })).map(
      ({ deriveType, dbAccount }) => [deriveType, Boolean(dbAccount)],
    )
  expect((await find([btc.id])).toSorted()).toEqual([
    ['BIP84', true],
    ['BIP86', true],
  ])
  // Neither stored account is one of eth, but the chosen type is listed anyway, without a
  // `dbAccount`. No choice was saved for eth, and the type is 'default'.
  expect(await find([eth.id])).toEqual([['default', false]])
})
