/*
 * Runs the connection store on a memory storage, a new one for each test, and checks both what
 * callers get back and the raw record behind it. The first test builds up one site in three saves,
 * so the slot numbers it expects afterwards depend on the order of those saves. The second takes
 * accounts away until no site is left.
 */
import { expect, it } from 'vitest'
import { createMemoryKeyValueStorage } from '@platform/memory/keyValueStorage'
import { createSimpleDb } from '../createSimpleDb'

const origin = 'https://a.org'
/**
 * Accounts of one wallet share an indexedAccountId and differ in accountId, so removal by either
 * id can be told apart.
 */
const account = (networkImpl: string, address: string, walletId = 'hd-1') => ({
  networkImpl,
  address,
  walletId,
  accountId: `${walletId}-${address}`,
  indexedAccountId: `${walletId}--0`,
  networkId: `${networkImpl}--1`,
})
const open = () => createSimpleDb({ appStorage: createMemoryKeyValueStorage() }).dappConnection

it('gives each account a slot, and finds it by chain family and address', async () => {
  const dapps = open()
  expect(await dapps.getAccountSelectorNum(origin, ['evm'], 'injectedProvider')).toBe(0)
  expect(await dapps.findAccountsInfoByOriginAndScope(origin, 'injectedProvider', 'evm')).toBeNull()
  const connection = { origin, storageType: 'injectedProvider' } as const
  await dapps.upsertConnection({
    ...connection,
    imageURL: 'icon',
    accountsInfo: [account('evm', '0x1'), account('btc', 'bc1')],
  })
  // By default a new account leaves the others of its family in place: 0x1 holds slot 0 and bc1
  // slot 1, so 0x2 gets 2. The icon saved before stays.
  await dapps.upsertConnection({ ...connection, imageURL: '', accountsInfo: [account('evm', '0x2')] })
  await dapps.upsertConnection({
    ...connection,
    replaceExistAccount: false,
    accountsInfo: [account('btc', 'bc2')],
  })

  const stored = await dapps.getRawData()
  expect(stored?.data.walletConnect).toEqual({})
  expect(stored?.data.injectedProvider[origin]).toMatchObject({
    imageURL: 'icon',
    networkImplMap: { evm: [0, 2], btc: [1] },
    addressMap: { '0x1': [0], '0x2': [2], bc2: [1] },
  })
  // No sol account is connected, so evm decides, and of its slots 0 and 2 the higher is answered.
  expect(await dapps.getAccountSelectorNum(origin, ['sol', 'evm'], 'injectedProvider')).toBe(2)
  expect(await dapps.findAccountsInfoByOriginAndScope('https://b.org', 'injectedProvider', 'evm')).toEqual([])

  await dapps.updateNetworkId(origin, 'evm', 'evm--137', 'injectedProvider')
  const accounts = await dapps.findInjectedAccountsInfoByOrigin(origin)
  expect(accounts?.map(({ num, networkId }) => [num, networkId])).toEqual([
    [0, 'evm--137'],
    [1, 'btc--1'],
    [2, 'evm--137'],
  ])
})

it('forgets the accounts of a removed wallet, and with the last one the site', async () => {
  const dapps = open()
  const accountsInfo = [account('evm', '0x1', 'hd-1'), account('evm', '0x2', 'hd-2')]
  await dapps.upsertConnection({ origin, accountsInfo, storageType: 'injectedProvider' })
  await dapps.upsertConnection({ origin, accountsInfo: [accountsInfo[0]], storageType: 'walletConnect' })
  // The indexed account's id wins.
  await dapps.removeAccount({ accountId: 'hd-1-0x1', indexedAccountId: 'hd-2--0' })
  const left = await dapps.getRawData()
  expect(left?.data.injectedProvider[origin]).toMatchObject({
    networkImplMap: { evm: [0] },
    addressMap: { '0x1': [0] },
  })
  // In both storage types the site has just an account of hd-1 left, so its origin goes from both.
  await dapps.removeWallet({ walletId: 'hd-1' })
  expect(await dapps.getRawData()).toEqual({ data: { injectedProvider: {}, walletConnect: {} } })
})
