import { afterEach, expect, it, vi } from 'vitest'
import { devSettingsPersistAtom, passwordPersistAtom, settingsPersistAtom } from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { createAccountTestSet, evmAddress, password } from '@background/testing/createAccountTestSet'
import { createOpenTestBackground } from '@background/testing/createOpenTestBackground'
import { createSwapHistoryItem } from '@background/testing/createSwapHistoryItem'
import { createHistoryTx } from '@chains/testing/testRecords'
import { createAccount } from '@chains/testing/testVault'
import { encodeSensitiveTextAsync } from '@secret/index'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { EPasswordMode } from '@shared/enums/password'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { DEV_ONLY_PASSWORD } from '@shared/constants/buildSettings'
import type { ServiceE2E } from './ServiceE2E'

type Clearing = Exclude<keyof ServiceE2E, 'backgroundApi' | 'withDialogLoading'>

afterEach(async () => {
  vi.restoreAllMocks()
  await devSettingsPersistAtom.set(JOTAI_RESET)
  await passwordPersistAtom.set(JOTAI_RESET)
})

const networkId = 'evm--1'
const recipient = '0x70997970c51812dc3a010c7d01b50e0d17dc79c8'
/** What a search of all stores looks for, by what it belongs to. */
const traces = {
  discovery: ['visited.example', 'saved.example'],
  connections: ['connected.example'],
  addressBook: [recipient, 'Old Ann', 'New Ann'],
  wallets: [evmAddress, 'Savings', 'Holidays'],
  history: ['0xsent', '0xswapped'],
}

/** A phone on which something of every kind is stored. */
async function fillPhone() {
  const stores = createOpenTestBackground()
  const { backgroundApi, localDb, serviceAccount } = await createAccountTestSet(stores)
  const { serviceAddressBook, serviceDBBackup, servicePassword, serviceValidator, simpleDb } = backgroundApi
  await servicePassword.setPasswordSetStatus(true, EPasswordMode.PASSWORD)
  await servicePassword.setCachedPassword({ password })

  const mnemonic = await encodeSensitiveTextAsync({ text: `${'test '.repeat(11)}junk` })
  await serviceAccount.createHDWallet({ mnemonic, name: 'Savings' })
  await serviceAccount.setWalletNameAndAvatar({ walletId: 'hd-1', name: 'Holidays' })
  const id = `hd-1--${evmAddress}`
  const type = EDBAccountType.SIMPLE
  const account = createAccount({ id, indexedAccountId: 'hd-1--0', address: evmAddress, type })
  await localDb.addAccountsToWallet({
    walletId: 'hd-1',
    accounts: [account],
    allAccountsBelongToNetworkId: networkId,
  })
  await serviceDBBackup.backupDatabaseDaily()

  vi.spyOn(serviceValidator, 'validateAddress').mockResolvedValue('valid')
  await serviceAddressBook.addItem({ id: 'ann', name: 'Old Ann', address: recipient, networkId })
  await serviceAddressBook.updateItem({ id: 'ann', name: 'New Ann' })

  await simpleDb.browserHistory.setRawData({
    data: [{ id: '1', url: 'https://visited.example', title: 'Visited', createdAt: 1 }],
  })
  await simpleDb.browserBookmarks.saveBookmarks({
    bookmarks: [{ url: 'https://saved.example', title: 'Saved' }],
  })
  await localDb.addConnectedSite({
    url: 'https://connected.example',
    networkIds: [networkId],
    addresses: [evmAddress],
  })

  const onNetwork = { networkId, accountAddress: evmAddress }
  const sent = createHistoryTx({ ...onNetwork, txid: '0xsent', status: EDecodedTxStatus.Confirmed })
  await simpleDb.localHistory.saveLocalHistoryTxs({ ...onNetwork, confirmedTxs: [sent] })
  await simpleDb.swapHistory.addSwapHistoryItem(
    createSwapHistoryItem({ account: { accountId: id, networkId }, txId: '0xswapped' }),
  )
  return { ...stores, localDb }
}

const proof = { $$devOnlyPassword: DEV_ONLY_PASSWORD }

it.each<{ clear: Clearing; erases: (keyof typeof traces)[] }>([
  { clear: 'clearDiscoveryPageData', erases: ['discovery', 'connections'] },
  { clear: 'clearAddressBook', erases: ['addressBook'] },
  { clear: 'clearHistoryData', erases: ['history'] },
  { clear: 'clearWalletsAndAccounts', erases: ['connections', 'wallets', 'history'] },
  { clear: 'clearSettings', erases: [] },
])('$clear leaves nothing of $erases, and all else', async ({ clear, erases }) => {
  const { backgroundApiProxy, readKept } = await fillPhone()
  const findTraces = async () => {
    const kept = await readKept()
    return Object.entries(traces).flatMap(([kind, texts]) =>
      texts.filter((text) => kept.includes(text)).map((text) => `${kind}: ${text}`),
    )
  }
  const before = await findTraces()
  expect(before).toHaveLength(Object.values(traces).flat().length)
  await backgroundApiProxy.serviceE2E[clear](proof)
  expect(await findTraces()).toEqual(
    before.filter((trace) => !erases.some((kind) => trace.startsWith(`${kind}:`))),
  )
})

it('takes wallets out of the daily copy as well, and the password only after all that lies under it', async () => {
  const { backgroundApi, localDb } = await fillPhone()
  const { serviceApp, serviceE2E, servicePassword } = backgroundApi
  await expect(serviceE2E.clearPassword(proof)).rejects.toThrow('address book')
  await serviceE2E.clearAddressBook(proof)
  await expect(serviceE2E.clearPassword(proof)).rejects.toThrow('Wallets')
  expect(await servicePassword.checkPasswordSet()).toBe(true)

  expect(await localDb.hasBackup()).toBe(true)
  await serviceE2E.clearWalletsAndAccounts(proof)
  expect(await localDb.hasBackup()).toBe(false)
  await serviceE2E.clearPassword(proof)
  expect(await servicePassword.checkPasswordSet()).toBe(false)
  expect(servicePassword.getCachedPassword()).toBeUndefined()
  expect(await passwordPersistAtom.get()).toMatchObject({ isPasswordSet: false })

  // As on a new phone.
  expect(await serviceApp.getWalletDataStatus()).toBe('ready')
  await servicePassword.setPassword(password, EPasswordMode.PASSWORD)
  const mnemonic = await encodeSensitiveTextAsync({ text: `${'test '.repeat(11)}junk` })
  expect(await backgroundApi.serviceAccount.createHDWallet({ mnemonic })).toMatchObject({
    wallet: { id: 'hd-2' },
  })
})

it('resets settings, but not what other data is read by', async () => {
  const { backgroundApi } = createOpenTestBackground()
  const { instanceId, sensitiveEncodeKey } = await settingsPersistAtom.get()
  await settingsPersistAtom.set((settings) => ({ ...settings, theme: 'dark', locale: 'de' }))
  await devSettingsPersistAtom.set({ enabled: true })
  await backgroundApi.serviceE2E.clearSettings(proof)
  expect(await settingsPersistAtom.get()).toMatchObject({
    theme: 'system',
    locale: 'system',
    instanceId,
    sensitiveEncodeKey,
  })
  expect((await devSettingsPersistAtom.get()).enabled).toBe(true)
})

it('erases nothing without the right proof', async () => {
  const { backgroundApiProxy, localDb } = await fillPhone()
  const { serviceE2E } = backgroundApiProxy
  const clearings: Clearing[] = [
    'clearDiscoveryPageData',
    'clearAddressBook',
    'clearWalletsAndAccounts',
    'clearPassword',
    'clearHistoryData',
    'clearSettings',
  ]
  const write = vi.spyOn(await localDb.ready, 'write')
  for (const clear of clearings) {
    for (const $$devOnlyPassword of ['', 'wrong']) {
      await expect(serviceE2E[clear]({ $$devOnlyPassword })).rejects.toThrow("developers' password")
    }
  }
  expect(write).not.toHaveBeenCalled()
})
