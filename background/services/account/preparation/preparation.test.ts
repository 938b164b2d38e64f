import { afterEach, expect, it, vi } from 'vitest'
import { listEvents } from '@background/testing/listEvents'
import { createTestBackground } from '@background/testing/createTestBackground'
import { settingsPersistAtom } from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { KelvraError } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { NetworkAccount } from '@shared/types/networkAccount'
import { evmAddress } from '../../../testing/createAccountTestSet'
import { createHdTestSet } from '../../../testing/createHdTestSet'

const { eth, btc } = presetNetworksMap
const onEth = { networkId: eth.id, deriveType: 'default' }
const indexedAccountId = 'hd-1--0'

afterEach(async () => {
  vi.restoreAllMocks()
  await settingsPersistAtom.set(JOTAI_RESET)
})

it.each([
  [{ indexes: [2 ** 31 - 1] }, [2 ** 31 - 1]],
  [{ indexes: [1, 2], indexedAccountId }, [0, 1, 2]],
  [{ indexes: [0], indexedAccountId }, [0, 0]],
  [{ indexes: [2 ** 31] }, 'Invalid child index'],
  [{}, 'indexed is empty'],
])('takes %j for indexes, and tells the caller', async (wanted: { indexes?: number[] }, expected) => {
  const { localDb, serviceAccount } = createTestBackground().backgroundApi
  const indexedAccount = { id: indexedAccountId, idHash: '', walletId: 'hd-1', name: '', index: 0 }
  const db = await localDb.ready
  await db.write((tx) => tx.add({ store: 'IndexedAccount', record: indexedAccount }))
  const build = serviceAccount.buildPrepareHdOrHwIndexes(wanted)
  if (typeof expected === 'string') return expect(build).rejects.toThrow(expected)
  expect(await build).toEqual(expected)
  expect(wanted.indexes).toEqual(expected)
})

it('derives accounts as other wallets do, and says where an air-gap wallet can not', async () => {
  const { backgroundApi } = await createHdTestSet()
  const { serviceAccount } = backgroundApi
  const prepare = (walletId: string) =>
    serviceAccount.prepareHdOrHwAccounts({ walletId, ...onEth, indexes: [1, 0] })
  expect((await prepare('hd-1')).accounts).toMatchObject([
    { pathIndex: 1, address: '0x70997970c51812dc3a010c7d01b50e0d17dc79c8' },
    { pathIndex: 0, address: evmAddress },
  ])
  const refusal = prepare('qr-1')
  await expect(refusal).rejects.toBeInstanceOf(KelvraError)
  await expect(refusal).rejects.toThrow(`support ${eth.name}`)
})

it('asks the screens to make an account that is missing', async () => {
  const { backgroundApi, emit } = await createHdTestSet()
  const { serviceAccount, servicePromise } = backgroundApi
  const create = (account: { accountId?: string; indexedAccountId?: string }) =>
    serviceAccount.createAddressIfNotExists({ walletId: 'hd-1', networkId: eth.id, ...account })
  const { ShowSwitchAccountSelector, CreateAddressByDialog } = EAppEventBusNames

  expect(await create({ accountId: 'watching--60--a' })).toBeUndefined()
  expect(await create({ accountId: 'hd-1--none' })).toBeUndefined()
  expect(listEvents(emit, ShowSwitchAccountSelector)).toEqual([
    [ShowSwitchAccountSelector, { networkId: eth.id }],
    [ShowSwitchAccountSelector, { networkId: eth.id }],
  ])
  const answers = [false, true]
  const answer = async ({ promiseId }: { promiseId: number }) => {
    const data = answers.shift()
    if (data) await serviceAccount.addHDOrHWAccountsFn({ walletId: 'hd-1', ...onEth, indexedAccountId })
    servicePromise.resolveCallback({ id: promiseId, data })
  }
  appEventBus.on(CreateAddressByDialog, answer)
  expect(await create({ indexedAccountId })).toBeUndefined()
  expect(await create({ indexedAccountId })).toMatchObject({ pathIndex: 0, indexedAccountId })
  appEventBus.off(CreateAddressByDialog, answer)
  expect(emit).toHaveBeenCalledWith(
    CreateAddressByDialog,
    expect.objectContaining({ deriveType: 'default', autoCreateAddress: true }),
  )
})

it('puts accounts of a backup into another wallet, where those that exist keep their names', async () => {
  const { backgroundApi, localDb } = await createHdTestSet()
  const { serviceAccount } = backgroundApi
  await serviceAccount.addHDOrHWAccountsFn({ walletId: 'hd-1', ...onEth, indexes: [0] })
  const { accounts } = await localDb.getAllAccounts()
  const backup = [0, 3].flatMap((index) =>
    accounts.map((account) => ({
      ...account,
      id: `hd-7--m/44'/60'/0'/0/${index}`,
      indexedAccountId: `hd-7--${index}`,
      pathIndex: index,
      name: `Old ${index}`,
    })),
  )
  await serviceAccount.restoreAccountsToWallet({ walletId: 'hd-1', accounts: backup })
  const restored = await serviceAccount.getAllAccounts({ filterRemoved: true })
  expect(restored.accounts.map(({ id, name }) => [id, name])).toEqual([
    ["hd-1--m/44'/60'/0'/0/0", 'Account 1'],
    ["hd-1--m/44'/60'/0'/0/3", 'Old 3'],
  ])
  expect(restored.accountsRemoved).toEqual([])
})

it('knows the address that stays where Bitcoin accounts get new ones', async () => {
  const { backgroundApi } = await createHdTestSet()
  const { serviceAccount } = backgroundApi
  const addressDetail = { masterAddress: 'master', receiveAddressPath: 'm/7' }
  const networkAccount = { address: 'fresh', addressDetail } as NetworkAccount
  vi.spyOn(serviceAccount, 'getNetworkAccount').mockResolvedValue(networkAccount)
  const ask = async ({ id: networkId }: { id: string }, customReceiveAddressPath?: string) => [
    (await serviceAccount.getMasterAddress({ networkAccount, networkId })).masterAddress,
    await serviceAccount.prepareHDOrHWAccountChainExtraParams({
      networkId,
      indexedAccountId,
      deriveType: 'default',
      customReceiveAddressPath,
    }),
  ]
  expect(await ask(btc)).toEqual(['master', { receiveAddressPath: 'm/7' }])
  expect(await ask(btc, 'm/1')).toEqual(['master', { receiveAddressPath: 'm/1' }])
  expect(await ask(eth, 'm/1')).toEqual(['fresh', undefined])
  await settingsPersistAtom.set((settings) => ({ ...settings, enableBTCFreshAddress: false }))
  expect(await ask(btc)).toEqual(['fresh', undefined])
})
