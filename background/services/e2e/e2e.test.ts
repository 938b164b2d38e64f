/*
 * Runs the clearings against a phone filled with data of every kind and searches all that is
 * stored for telling texts. fillPhone leaves each text of `traces` somewhere in the stores, and
 * the table test compares what is found before and after a clearing, so it notices both what
 * stayed behind and what was erased by mistake. The other tests cover late writes, the order in
 * which the password can go, the settings that must survive, and the refusal without the right
 * password.
 */
import { afterEach, expect, it, vi } from 'vitest'
import {
  devSettingsPersistAtom,
  firmwareUpdatesDetectStatusPersistAtom,
  passwordPersistAtom,
  settingsPersistAtom,
} from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { createAccountTestSet, password } from '@background/testing/createAccountTestSet'
import { createOpenTestBackground } from '@background/testing/createOpenTestBackground'
import { createSwapHistoryItem } from '@background/testing/createSwapHistoryItem'
import { createHistoryTx } from '@chains/testing/testRecords'
import { createAccount } from '@chains/testing/testVault'
import { encodeSensitiveTextAsync } from '@secret/index'
import { buildAccountLocalAssetsKey } from '@shared/accounts/accountKeys'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { EPasswordMode } from '@shared/enums/password'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { DEV_ONLY_PASSWORD } from '@shared/constants/buildSettings'
import type { ServiceE2E } from './ServiceE2E'

/**
 * Whatever is public on the service besides these two members counts as a clearing, so a new one
 * is part of this type at once.
 */
type Clearing = Exclude<keyof ServiceE2E, 'backgroundApi' | 'withDialogLoading'>

// The stores are made anew by each test, but atoms are imported and shared: what one test leaves
// in these three would be seen by the next.
afterEach(async () => {
  vi.restoreAllMocks()
  await devSettingsPersistAtom.set(JOTAI_RESET)
  await passwordPersistAtom.set(JOTAI_RESET)
  await firmwareUpdatesDetectStatusPersistAtom.set(undefined)
})

const networkId = 'evm--1'
/**
 * The letters e2e and 37 more digits make up the 40 hex digits of an EVM address.
 */
const owner = `0xe2e${'1'.repeat(37)}`
const recipient = `0xe2e${'2'.repeat(37)}`
/** What a search of all stores looks for, by what it belongs to. No other test has it: all write to the same log. */
const traces = {
  discovery: ['visited-e2e.example', 'saved-e2e.example'],
  connections: ['connected-e2e.example'],
  addressBook: [recipient, 'Ann of e2e', 'Anna of e2e'],
  wallets: [owner, 'Savings of e2e', 'Holidays of e2e', 'device-of-e2e'],
  history: ['0xe2esent', '0xe2esigned', '0xe2eswapped'],
}

/** A phone on which something of every kind is stored. */
async function fillPhone() {
  const stores = createOpenTestBackground()
  const { backgroundApi, localDb, serviceAccount } = await createAccountTestSet(stores)
  const { serviceAddressBook, serviceDBBackup, servicePassword, serviceValidator, simpleDb } = backgroundApi
  // Set and cached before anything is stored that lies under the password, which goes for the
  // wallet and the address book.
  await servicePassword.setPasswordSetStatus(true, EPasswordMode.PASSWORD)
  await servicePassword.setCachedPassword({ password })

  // Eleven times "test" and then "junk" are twelve words with a valid checksum, the phrase
  // commonly used in tests.
  const mnemonic = await encodeSensitiveTextAsync({ text: `${'test '.repeat(11)}junk` })
  await serviceAccount.createHDWallet({ mnemonic, name: 'Savings of e2e' })
  // The second name moves the first into the change history. Both are searched for, so a clearing
  // that forgets only the current name is caught.
  await serviceAccount.setWalletNameAndAvatar({ walletId: 'hd-1', name: 'Holidays of e2e' })
  const id = `hd-1--${owner}`
  const type = EDBAccountType.SIMPLE
  const account = createAccount({ id, indexedAccountId: 'hd-1--0', address: owner, type })
  await localDb.addAccountsToWallet({
    walletId: 'hd-1',
    accounts: [account],
    allAccountsBelongToNetworkId: networkId,
  })
  // Taken once the wallet and its account are stored, so that the copy holds them too and clearing
  // the wallets has to deal with it.
  await serviceDBBackup.backupDatabaseDaily()
  await firmwareUpdatesDetectStatusPersistAtom.set({ 'device-of-e2e': { lastDetectAt: 1 } })

  // The recipient is made up, so the real check is replaced by one that accepts every address.
  vi.spyOn(serviceValidator, 'validateAddress').mockResolvedValue('valid')
  await serviceAddressBook.addItem({ id: 'ann', name: 'Ann of e2e', address: recipient, networkId })
  // As with the wallet, "Ann of e2e" is now a former name and "Anna of e2e" the current one.
  await serviceAddressBook.updateItem({ id: 'ann', name: 'Anna of e2e' })

  await simpleDb.browserHistory.setRawData({
    data: [{ id: '1', url: 'https://visited-e2e.example', title: 'Visited', createdAt: 1 }],
  })
  await simpleDb.browserBookmarks.saveBookmarks({
    bookmarks: [{ url: 'https://saved-e2e.example', title: 'Saved' }],
  })
  await localDb.addConnectedSite({
    url: 'https://connected-e2e.example',
    networkIds: [networkId],
    addresses: [owner],
  })

  const onNetwork = { networkId, accountAddress: owner }
  const sent = createHistoryTx({ ...onNetwork, txid: '0xe2esent', status: EDecodedTxStatus.Confirmed })
  await simpleDb.localHistory.saveLocalHistoryTxs({ ...onNetwork, confirmedTxs: [sent] })
  // It has just got into a block, which may be taken back.
  const signedTx = { txid: '0xe2esent', rawTx: '0xe2esigned', encodedTx: null }
  const claims = { exclusive: [], spends: {} }
  // The raw transaction is put in here and nowhere else in this function, so finding "0xe2esigned"
  // shows that the payment's row is still there. It counts as settled just now.
  const payments = { [sent.id]: { signedTx, claims, signedAt: 1, settledAt: Date.now() } }
  await simpleDb.localHistory.changeAccount(onNetwork, (row) => ({ ...row, payments }))
  await simpleDb.swapHistory.addSwapHistoryItem(
    createSwapHistoryItem({ account: { accountId: id, networkId }, txId: '0xe2eswapped' }),
  )
  return { ...stores, localDb }
}

const proof = { $$devOnlyPassword: DEV_ONLY_PASSWORD }

// How each clearing should leave the phone. The one for the password is missing, as it refuses
// while the address book or wallets are stored; it has a test of its own below.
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
    // Gives texts such as "connections: connected-e2e.example", so a failure tells at once which
    // kind of data was concerned.
    return Object.entries(traces).flatMap(([kind, texts]) =>
      texts.filter((text) => kept.includes(text)).map((text) => `${kind}: ${text}`),
    )
  }
  const before = await findTraces()
  // All 13 texts must be there at first. One that was never stored would otherwise pass for
  // erased.
  expect(before).toHaveLength(Object.values(traces).flat().length)
  await backgroundApiProxy.serviceE2E[clear](proof)
  // Compares the whole list and not only the erased part. clearAddressBook has to take exactly 3
  // of the 13 and leave the other 10, clearWalletsAndAccounts takes 8 and leaves 5.
  expect(await findTraces()).toEqual(
    before.filter((trace) => !erases.some((kind) => trace.startsWith(`${kind}:`))),
  )
})

it('keeps out what was still being read of the wallets', async () => {
  const { backgroundApi, readKept } = await fillPhone()
  await backgroundApi.serviceE2E.clearWalletsAndAccounts(proof)
  const key = buildAccountLocalAssetsKey({ networkId, accountAddress: owner })
  const lists = { tokenList: { [key]: [] }, smallBalanceTokenList: {}, riskyTokenList: {} }
  // Stands for a request that began before the clearing and ends after it: its token list arrives
  // for an account that is gone.
  await backgroundApi.simpleDb.localTokens.updateAccountTokenListByCache({
    ...lists,
    tokenListMap: {},
    tokenListValue: {},
    currency: {},
  })
  // The list's key is built from the owner's address, so the address would turn up again if the
  // list had been stored.
  expect(await readKept()).not.toContain(owner)
})

it('takes wallets out of the daily copy as well, and the password only after all that lies under it', async () => {
  const { backgroundApi, localDb } = await fillPhone()
  const { serviceApp, serviceE2E, servicePassword } = backgroundApi
  // Both obstacles are present at this point, and the address book is checked first. Once it is
  // empty, the same call fails because of the wallets.
  await expect(serviceE2E.clearPassword(proof)).rejects.toThrow('address book')
  await serviceE2E.clearAddressBook(proof)
  await expect(serviceE2E.clearPassword(proof)).rejects.toThrow('Wallets')
  // Two refusals have changed nothing: the password is still set.
  expect(await servicePassword.checkPasswordSet()).toBe(true)

  // Makes sure that there was a copy to erase, or its absence two lines further down would prove
  // nothing.
  expect(await localDb.hasBackup()).toBe(true)
  await serviceE2E.clearWalletsAndAccounts(proof)
  expect(await localDb.hasBackup()).toBe(false)
  await serviceE2E.clearPassword(proof)
  expect(await servicePassword.checkPasswordSet()).toBe(false)
  expect(servicePassword.getCachedPassword()).toBeUndefined()
  expect(await passwordPersistAtom.get()).toMatchObject({ isPasswordSet: false })

  // As on a new phone.
  expect(await serviceApp.getWalletDataStatus()).toBe('ready')
  // Setting a password and creating a wallet under it must work again after everything was
  // cleared.
  await servicePassword.setPassword(password, EPasswordMode.PASSWORD)
  const mnemonic = await encodeSensitiveTextAsync({ text: `${'test '.repeat(11)}junk` })
  // The erased wallet was hd-1. Its number isn't given out again, so the same phrase now makes
  // hd-2.
  expect(await backgroundApi.serviceAccount.createHDWallet({ mnemonic })).toMatchObject({
    wallet: { id: 'hd-2' },
  })
})

it('resets settings, but not what other data is read by', async () => {
  const { backgroundApi } = createOpenTestBackground()
  // Remembered before the clearing, to be compared with what is there after it.
  const { instanceId, sensitiveEncodeKey } = await settingsPersistAtom.get()
  // Both values differ from the initial "system", so the reset can be seen.
  await settingsPersistAtom.set((settings) => ({ ...settings, theme: 'dark', locale: 'de' }))
  await devSettingsPersistAtom.set({ enabled: true })
  await backgroundApi.serviceE2E.clearSettings(proof)
  expect(await settingsPersistAtom.get()).toMatchObject({
    theme: 'system',
    locale: 'system',
    instanceId,
    sensitiveEncodeKey,
  })
  // Developer mode is kept in an atom of its own, which clearSettings doesn't write to.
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
  // Watched only from here on, since filling the phone writes to the same database.
  const write = vi.spyOn(await localDb.ready, 'write')
  for (const clear of clearings) {
    // Six clearings with two wrong proofs each make twelve calls, and all have to be refused.
    for (const $$devOnlyPassword of ['', 'wrong']) {
      await expect(serviceE2E[clear]({ $$devOnlyPassword })).rejects.toThrow("developers' password")
    }
  }
  // An error alone wouldn't tell whether something had been erased before it was thrown.
  expect(write).not.toHaveBeenCalled()
})
