import { afterEach, expect, it, vi } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import { PasswordPromptDialogCancel } from '@shared/errors'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { password } from '../../../testing/createAccountTestSet'
import { createHdTestSet } from '../../../testing/createHdTestSet'
import { buildIndexesByFromAndTo } from './buildIndexesByFromAndTo'
import { completeNewAccounts } from './completeNewAccounts'

// The default networks are those of a local start.
vi.hoisted(() => vi.stubEnv('VITE_KELVRA_API_HOST', ''))

const { eth, polygon, bsc, btc, tbtc, doge, zodoradaz, sol, trx } = presetNetworksMap
const walletId = 'hd-1'
const onEth = { walletId, networkId: eth.id, deriveType: 'default' }
const { AccountUpdate, AddDBAccountsToWallet, BatchCreateAccount } = EAppEventBusNames

afterEach(() => vi.restoreAllMocks())

async function setUp() {
  const { backgroundApi, emit, localDb } = await createHdTestSet()
  const { serviceAccount, serviceBatchCreateAccount, servicePassword } = backgroundApi
  const prepare = vi.spyOn(serviceAccount, 'prepareHdOrHwAccounts')
  const getStoredIndexes = async () =>
    (await localDb.getAllAccounts()).accounts.map(({ pathIndex }) => pathIndex)
  const getPayloads = (name: EAppEventBusNames) =>
    emit.mock.calls.flatMap(([event, payload]) => (event === name ? [payload] : []))
  return {
    serviceAccount,
    serviceBatchCreateAccount,
    servicePassword,
    prepare,
    emit,
    getStoredIndexes,
    getPayloads,
  }
}

it('derives a range in one call, stores what is new and tells how far it is', async () => {
  const { serviceBatchCreateAccount: service, prepare, ...set } = await setUp()
  await set.serviceAccount.addHDOrHWAccountsFn({ ...onEth, indexes: [3] })
  prepare.mockClear()
  set.emit.mockClear()
  const { accountsForCreate } = await service.startBatchCreateAccountsFlow({
    mode: 'advanced',
    params: {
      ...onEth,
      fromIndex: 2,
      toIndex: 5,
      excludedIndexes: { 4: true },
      saveToDb: true,
      showUIProgress: true,
    },
  })
  expect(accountsForCreate.map(({ pathIndex, existsInDb }) => [pathIndex, existsInDb])).toEqual([
    [2, false],
    [3, true],
    [5, false],
  ])
  expect(prepare).toHaveBeenCalledOnce()
  expect(await set.getStoredIndexes()).toEqual([3, 2, 5])
  const onItem = { networkId: eth.id, deriveType: 'default', totalCount: 3, progressTotal: 3 }
  expect(set.getPayloads(BatchCreateAccount)).toEqual([
    { ...onItem, progressCurrent: 1, createdCount: 1 },
    { ...onItem, progressCurrent: 2, createdCount: 1 },
    { ...onItem, progressCurrent: 3, createdCount: 2 },
    { totalCount: 3, progressTotal: 3, progressCurrent: 3, createdCount: 2 },
  ])
  expect(set.getPayloads(AddDBAccountsToWallet)).toHaveLength(1)
  expect(set.getPayloads(AccountUpdate)).toHaveLength(1)
})

it('takes what a preview derived, until the next one is prepared', async () => {
  const { serviceBatchCreateAccount: service, prepare, getStoredIndexes } = await setUp()
  const preview = (saveToCache: boolean) =>
    service.previewBatchBuildAccounts({ ...onEth, indexes: [0, 1], saveToCache })
  await preview(false)
  await preview(true)
  expect(prepare).toHaveBeenCalledTimes(2)
  expect(await getStoredIndexes()).toEqual([])

  const params = { ...onEth, indexes: [2, 1], saveToDb: true }
  await service.startBatchCreateAccountsFlow({ mode: 'normal', saveToCache: true, params })
  expect(prepare).toHaveBeenLastCalledWith(expect.objectContaining({ indexes: [2] }))
  expect(await getStoredIndexes()).toEqual([2, 1])
  service.prepareBatchCreate()
  await preview(true)
  expect(prepare).toHaveBeenLastCalledWith(expect.objectContaining({ indexes: [0, 1] }))
})

it('stops when it is cancelled, keeps what is stored, and starts anew', async () => {
  const { serviceBatchCreateAccount: service, serviceAccount, ...set } = await setUp()
  const start = (indexes: number[]) => {
    const params = { ...onEth, indexes, saveToDb: true, errorMessage: 'Stopped' }
    return service.startBatchCreateAccountsFlow({ mode: 'normal', params })
  }
  const saveAccount = serviceAccount.addBatchCreatedHdOrHwAccount.bind(serviceAccount)
  vi.spyOn(serviceAccount, 'addBatchCreatedHdOrHwAccount').mockImplementationOnce(async (account) => {
    await saveAccount(account)
    service.cancelBatchCreateAccountsFlow()
  })
  const reason = expect.objectContaining({ message: 'Stopped' })
  expect(await Promise.allSettled([start([0, 1, 2]), start([7])])).toEqual([
    { status: 'rejected', reason },
    { status: 'rejected', reason },
  ])
  expect(await set.getStoredIndexes()).toEqual([0])
  expect(set.getPayloads(AccountUpdate)).toHaveLength(1)

  service.cancelBatchCreateAccountsFlow()
  await start([1])
  expect(await set.getStoredIndexes()).toEqual([0, 1])
})

it('goes on where one network fails, but not after the user said no', async () => {
  const { serviceBatchCreateAccount: service, prepare, getStoredIndexes } = await setUp()
  const add = (autoHandleExitError?: boolean) =>
    service.addDefaultNetworkAccounts({
      walletId,
      indexedAccountId: 'hd-1--4',
      customNetworks: [{ networkId: btc.id, deriveType: 'default' }],
      autoHandleExitError,
    })
  const onBtc = (deriveType: string) => ({ networkId: btc.id, deriveType })
  prepare.mockRejectedValueOnce(new Error('No address'))
  expect(await add()).toEqual({
    addedAccounts: [
      onBtc('default'),
      onBtc('BIP84'),
      onBtc('BIP44'),
      { networkId: eth.id, deriveType: 'default' },
      { networkId: sol.id, deriveType: 'default' },
      { networkId: trx.id, deriveType: 'default' },
      { networkId: tbtc.id, deriveType: 'default' },
    ],
    failedAccounts: [{ ...onBtc('BIP86'), error: expect.objectContaining({ message: 'No address' }) }],
  })
  expect(new Set(await getStoredIndexes())).toEqual(new Set([4]))
  prepare.mockRejectedValueOnce(new Error('No address'))
  await expect(add(false)).rejects.toThrow('No address')
  prepare.mockRejectedValueOnce(new PasswordPromptDialogCancel())
  await expect(add()).rejects.toThrow(PasswordPromptDialogCancel)
  await expect(service.addDefaultNetworkAccounts({ walletId: 'imported' })).rejects.toThrow('unknown error')
})

it('makes up for first addresses at the next unlocking, where the app was left before them', async () => {
  const { serviceAccount, servicePassword, getStoredIndexes, getPayloads } = await setUp()
  await serviceAccount.addHDOrHWAccountsFn({ ...onEth, indexes: [0] })
  await serviceAccount.addIndexedAccount({ walletId, indexes: [1] })
  await servicePassword.verifyPassword({ password })
  await vi.waitFor(() => expect(getPayloads(AccountUpdate)).toHaveLength(2))
  const indexes = await getStoredIndexes()
  expect(indexes).toContain(1)
  // One that has an address already gets no others.
  expect(indexes.filter((index) => index === 0)).toHaveLength(1)
})

it('makes up for them without a question, and leaves alone what is removed meanwhile', async () => {
  const { backgroundApi, prompt } = await createHdTestSet()
  const { serviceAccount, servicePassword, localDb } = backgroundApi
  const add = (...indexes: number[]) => serviceAccount.addIndexedAccount({ walletId, indexes })
  const [, removed] = await add(1, 2)
  const prepare = serviceAccount.prepareHdOrHwAccounts.bind(serviceAccount)
  vi.spyOn(serviceAccount, 'prepareHdOrHwAccounts').mockImplementationOnce(async (params) => {
    await serviceAccount.removeAccount({ indexedAccount: removed })
    return prepare(params)
  })
  await completeNewAccounts({ backgroundApi })
  const { indexedAccounts } = await localDb.getAllIndexedAccounts()
  expect(indexedAccounts.map(({ index }) => index)).toEqual([0, 1])

  prompt.mockRestore()
  const ask = vi.spyOn(servicePassword, 'showPasswordPromptDialog').mockRejectedValue(new Error('Asked'))
  await add(3)
  servicePassword.clearCachedPassword()
  await completeNewAccounts({ backgroundApi })
  expect(ask).not.toHaveBeenCalled()
})

it('refuses what it can not do', async () => {
  const { serviceBatchCreateAccount: service } = createTestBackground().backgroundApi
  const batch = { ...onEth, indexes: [0], saveToDb: true }
  await expect(service.batchBuildAccounts(batch)).rejects.toThrow('progressInfo is required')
  await expect(service.batchBuildAccounts({ ...batch, networkId: zodoradaz.id })).rejects.toThrow(
    'All network not support',
  )
  expect(buildIndexesByFromAndTo({ fromIndex: 5, toIndex: 5 })).toEqual([5])
  expect(() => buildIndexesByFromAndTo({ fromIndex: 5, toIndex: 4 })).toThrow('indexes is required')
  expect(() => buildIndexesByFromAndTo({ fromIndex: 5 })).toThrow('toIndex is required')
})

it('makes one account for all EVM networks, and none where an air-gap wallet has none', async () => {
  const { serviceBatchCreateAccount: service } = createTestBackground().backgroundApi
  const customNetworks = [polygon, bsc, zodoradaz, doge, btc, btc].map(({ id: networkId }) => ({
    networkId,
    deriveType: 'default',
  }))
  const build = async (ofWallet: string, includingDefaultNetworks?: boolean) =>
    (
      await service.buildBatchCreateAccountsNetworksParams({
        walletId: ofWallet,
        customNetworks,
        includingDefaultNetworks,
      })
    ).map(({ networkId }) => networkId)
  expect(await build(walletId)).toEqual([polygon.id, doge.id, btc.id])
  const defaults = [btc, tbtc, eth, sol, trx].map(({ id }) => id)
  expect(new Set(await build(walletId, true))).toEqual(new Set([...defaults, doge.id]))
  expect(await build('qr-1')).toEqual([polygon.id, btc.id])
  expect(await service.buildAllNetworksForBatchCreate({ walletId })).toContainEqual(onEth)
})
