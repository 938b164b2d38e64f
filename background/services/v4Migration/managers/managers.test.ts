/*
 * Runs the migration managers against in-memory stores filled with the v4 sample and checks what
 * the app holds afterwards. createPhone writes the v4 records, starts a background on the same
 * stores and sets the password that the managers read; migrateWallets then does the wallet step,
 * on which history and tokens depend. Some tests run a step twice, since a second run must change
 * nothing. The atoms are shared by the tests, so they are reset after each one, while the stores
 * are made anew for each phone.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { createMemoryKeyValueStorage } from '@platform/memory/keyValueStorage'
import { createMemoryObjectDatabase } from '@platform/memory/objectDatabase'
import { platform } from '@platform/index'
import { importedAccountId, sampleKey, samplePhrase } from '@background/dbs/v4/sample/sampleRecords'
import { writeV4Sample } from '@background/dbs/v4/sample/writeV4Sample'
import { v4DbOptions } from '@background/dbs/v4/v4DbSchemas'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import {
  passwordAtom,
  passwordPersistAtom,
  settingsPersistAtom,
  v4migrationAtom,
} from '@background/states/atoms'
import { createTestBackground } from '@background/testing/createTestBackground'
import { encodeSensitiveTextAsync, encryptStringAsync, isEncodedSensitiveText } from '@secret/index'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { IncorrectPassword, PasswordStrengthValidationFailed } from '@shared/errors'
import { COINTYPE_BTC, COINTYPE_ETH, COINTYPE_STC, COINTYPE_XMR } from '@shared/networks/coinTypes'
import type { V4DBAccount } from '@shared/types/v4Records'
import type { V4MigrationRun } from '../V4MigrationRun'
import { ServiceCustomRpc } from '../../network/ServiceCustomRpc'

const encode = (text: string) => encodeSensitiveTextAsync({ text })

beforeEach(() => {
  vi.spyOn(ServiceCustomRpc.prototype, 'fetchNetworkFromServer').mockResolvedValue([])
})
afterEach(async () => {
  vi.restoreAllMocks()
  // Atoms outlive a phone: a theme or a backup mark left by one test would change what the next
  // one starts with.
  for (const atom of [passwordAtom, passwordPersistAtom, settingsPersistAtom, v4migrationAtom]) {
    await atom.set(JOTAI_RESET)
  }
})

/** With the sample, whose phrase nobody has written down, and further accounts in its wallets. */
async function createPhone({
  accounts = [],
  v4password = 'old password',
  v5password,
}: { accounts?: (Partial<V4DBAccount> & { id: string })[]; v4password?: string; v5password?: string } = {}) {
  const stores = { objectDatabase: createMemoryObjectDatabase(), appStorage: createMemoryKeyValueStorage() }
  await writeV4Sample({ ...stores, v4password })
  const db = await stores.objectDatabase.open({ ...v4DbOptions, takeOver: true })
  await db.write((tx) => {
    // Records are changed in place within the write, here and with accounts.push below. The mark
    // is set to false so that a true found later must come from somewhere else.
    Object.assign(tx.get({ store: 'Wallet', id: 'hd-1' }) ?? {}, { backuped: false })
    for (const account of accounts) {
      const record = { name: account.id, type: EDBAccountType.SIMPLE, path: '', address: '', ...account }
      tx.add({ store: 'Account', record })
      // The wallet is named by what stands before the first '--': hd-1--gone goes to hd-1.
      const wallet = tx.get({ store: 'Wallet', id: account.id.split('--')[0] ?? '' })
      wallet?.accounts.push(account.id)
    }
  })
  db.close()
  const { backgroundApi } = createTestBackground(stores)
  const { localDb, servicePassword, serviceV4Migration } = backgroundApi
  if (v5password) {
    const password = await encode(v5password)
    await localDb.setPassword({ password })
    await servicePassword.setCachedPassword({ password })
  }
  serviceV4Migration.migrationPayload = { v4password: await encode(v4password) }
  return backgroundApi
}
type Phone = Awaited<ReturnType<typeof createPhone>>

const createRun = (): V4MigrationRun => ({ isResumeMode: true, notMoved: [], onAccountDone: vi.fn() })

/**
 * Follows the order of getV4Wallets and wraps nothing in a catch, so what a manager throws fails
 * the test. What it only notes is in the returned run. The default run is made anew with each
 * call.
 */
async function migrateWallets({ serviceV4Migration: { migrationAccount } }: Phone, run = createRun()) {
  for (const { wallet: v4wallet, ...kind } of await migrationAccount.getV4Wallets()) {
    if (kind.isHD) await migrationAccount.migrateHdWallet({ v4wallet, run })
    if (kind.isHw) await migrationAccount.migrateHwWallet({ v4wallet, run })
    if (kind.isImported) await migrationAccount.migrateImportedAccounts({ v4wallet, run })
    if (kind.isWatching) await migrationAccount.migrateWatchingAccounts({ v4wallet, run })
  }
  return run
}

it('keeps addresses that wallets derive no more, and goes on past chains that are gone', async () => {
  // With COINTYPE_ETH as 60 this is m/44'/60'/1'/0/0: the number sits in the account part instead
  // of at the end. HD wallets don't derive it here, so the account has to come back as an imported
  // key.
  const ledgerPath = `m/44'/${COINTYPE_ETH}'/1'/0/0`
  const taprootPath = `m/86'/${COINTYPE_BTC}'/0'`
  const watchedAddress = '0x4fb070ef70961d204961c69b954b99808b9694bc'
  const phone = await createPhone({
    v5password: 'password of today',
    accounts: [
      { id: 'watching--with xpub', coinType: COINTYPE_ETH, xpub: 'not taken here', address: watchedAddress },
      { id: 'hd-1--gone', coinType: COINTYPE_XMR, path: `m/44'/${COINTYPE_XMR}'/0'/0/0` },
      {
        id: `hd-1--${ledgerPath}--LedgerLive`,
        coinType: COINTYPE_ETH,
        path: ledgerPath,
        address: '0x8C8d35429F74ec245F8Ef2f4Fd1e551cFF97d650',
      },
      {
        id: `hw-sample-device--${taprootPath}`,
        type: EDBAccountType.UTXO,
        coinType: COINTYPE_BTC,
        path: taprootPath,
        address: 'bc1p5cyxnuxmeuwuvkwfem96lqzszd02n6xdcjrs20cac6yqjjwudpxqkedrcr',
        xpub: 'xpub6BgBgsespWvERF3LHQu6CnqdvfEvtMcQjYrcRzx53QJjSxarj2afYWcLteoGVky7D3UKDP9QyrLprQ3VCECoY49yfdDEHGCtMMj92pReUsQ',
      },
    ],
  })
  const derive = vi.spyOn(crypto.subtle, 'deriveKey')
  // Counts key derivations with more than one iteration, the slow ones. Object() is there because
  // an algorithm may also be given as a plain string, on which Reflect.get would throw.
  const countStretched = () =>
    derive.mock.calls.filter(([how]) => Reflect.get(Object(how), 'iterations') > 1).length
  const { notMoved, onAccountDone } = await migrateWallets(phone)
  // One for the phrase, one for the imported key.
  expect(countStretched()).toBe(2)
  expect(notMoved.map(({ kind, name }) => [kind, name])).toEqual([['account', 'hd-1--gone']])
  expect(onAccountDone).toHaveBeenCalledTimes(10)
  const { accounts } = await phone.localDb.getAllAccounts()
  const find = (address: string) => accounts.find((account) => account.address === address)
  expect(find(watchedAddress)).toBeDefined()
  expect(find('0x8c8d35429f74ec245f8ef2f4fd1e551cff97d650')?.id).toMatch(/^imported--60--/)
  // The hardware account keeps its id; its index is the last part of the path, 0, and its address
  // is listed under the rest of the path, 0/0.
  expect(find('bc1p5cyxnuxmeuwuvkwfem96lqzszd02n6xdcjrs20cac6yqjjwudpxqkedrcr')).toMatchObject({
    id: `hw-sample-device--${taprootPath}`,
    pathIndex: 0,
    addresses: { '0/0': 'bc1p5cyxnuxmeuwuvkwfem96lqzszd02n6xdcjrs20cac6yqjjwudpxqkedrcr' },
  })

  // The spy keeps watching and forgets its calls. A second run finds the accounts in place, so no
  // slow derivation is spent on a phrase or key again.
  derive.mockClear()
  await migrateWallets(phone)
  expect(countStretched()).toBe(0)
  expect((await phone.localDb.getAllAccounts()).accounts).toEqual(accounts)
})

it('knows that a phrase was written down on the way', async () => {
  const phone = await createPhone({ v5password: 'password of today' })
  // The v4 record says backuped: false, so the true expected below can come from this mark alone.
  await v4migrationAtom.set((state) => ({ ...state, backedUpMark: { 'hd-1': true } }))
  await migrateWallets(phone)
  expect((await phone.localDb.getWallet({ walletId: 'hd-1' })).backuped).toBe(true)
})

it('leaves a wallet as it is that has the same phrase here already', async () => {
  const phone = await createPhone({ v5password: 'password of today' })
  const { localDb, serviceAccount } = phone
  await serviceAccount.createHDWallet({ mnemonic: await encode(samplePhrase), name: 'Mine' })
  await serviceAccount.setAccountName({ indexedAccountId: 'hd-1--0', name: 'Mine, too' })
  await migrateWallets(phone)
  const { wallets } = await localDb.getAllWallets()
  expect(wallets.filter(({ type }) => type === 'hd').map(({ name }) => name)).toEqual(['Mine'])
  const { indexedAccounts } = await localDb.getAllIndexedAccounts()
  expect(indexedAccounts.filter(({ walletId }) => walletId === 'hd-1').map(({ name }) => name)).toEqual([
    'Mine, too',
    'Old pocket',
  ])
})

it('reads wallets, phrases and keys in their order and form', async () => {
  const { serviceV4Migration } = await createPhone({
    accounts: [
      { id: 'imported--stc', coinType: COINTYPE_STC },
      { id: 'hd-1--first--LedgerLive', coinType: COINTYPE_ETH },
    ],
  })
  const { migrationAccount: manager } = serviceV4Migration
  const v4wallets = await manager.getV4Wallets()
  const hd = v4wallets.find(({ isHD }) => isHD)
  if (!hd) throw new Error('The wallet is missing')
  const withId = (id: string) => ({ ...hd, wallet: { ...hd.wallet, id } })
  // As text, hd-10 would sort before hd-2; the list goes by number. Hardware and watching wallets
  // hold no phrase or key, so they are left out.
  const listed = manager.buildV4WalletsForBackup({
    v4wallets: [withId('hd-10'), withId('hd-2'), ...v4wallets],
  })
  expect(listed.map(({ wallet }) => wallet.id)).toEqual(['hd-1', 'hd-2', 'hd-10', 'imported'])

  // Turned round, the list starts with the LedgerLive account that createPhone appended; it must
  // still come out last, behind Bitcoin.
  const v4wallet = { ...hd.wallet, accounts: hd.wallet.accounts.toReversed() }
  const accounts = await manager.getV4AccountsOfWallet({ v4wallet })
  expect(accounts.map(({ name }) => name)).toEqual([
    'Old pocket',
    'Old savings',
    'Old Bitcoin',
    'hd-1--first--LedgerLive',
  ])
  const bitcoin = accounts.find(({ coinType }) => coinType === COINTYPE_BTC)
  if (!bitcoin) throw new Error('The account is missing')
  // Fills in pub on the record it is given, so the result is read from bitcoin itself.
  await manager.fixV4AccountBtcPub({ v4account: bitcoin })
  expect(bitcoin.pub).toBe('03fc2a760d930aa1459b35185f45784f4b42050311b232ed490f05db13f448e154')

  expect((await manager.revealV4HdMnemonic({ hdWalletId: 'hd-1' })).mnemonic).toBe(samplePhrase)
  const reveal = (password?: string) =>
    manager.revealV4ImportedPrivateKey({ accountId: importedAccountId, password })
  // No password is given, so the one in migrationPayload serves. exportedPrivateKey has the 0x in
  // front, privateKey is the bare hex.
  expect(await reveal()).toMatchObject({ exportedPrivateKey: `0x${sampleKey}`, privateKey: sampleKey })
  await expect(reveal('wrong')).rejects.toThrow(IncorrectPassword)
  await expect(manager.revealV4HdMnemonic({ hdWalletId: importedAccountId })).rejects.toThrow(
    `Unsupported credential type: ${importedAccountId}`,
  )
  // Nothing can be done with it here, so its owner needs the key.
  const encodedPassword = await encode('old password')
  const privateKey = await encryptStringAsync({
    data: sampleKey,
    dataEncoding: 'hex',
    password: encodedPassword,
  })
  // The credential is passed in directly and isn't in the store; the account imported--stc from
  // createPhone carries its coin type.
  const starcoin = await manager.decryptV4ImportedCredential({
    v4dbCredential: { id: 'imported--stc', credential: JSON.stringify({ privateKey }) },
    encodedPassword,
  })
  expect(starcoin.exportedPrivateKey).toBe(`0x${sampleKey}`)
})

// The columns are the case, the password of the v4 data, the one of this app, what the user typed,
// and the outcome. true means that the typed password became the app's, false that the app kept
// its own; an error class means that the move rejects and no password is set.
describe('the old password', () => {
  it.each([
    ['of an app that has one', 'old password', 'password of today', 'old password', false],
    ['that was proved right', 'old password', undefined, 'old password', true],
    ['that was not', 'old password', undefined, 'not proved', IncorrectPassword],
    ['that is too short today', 'short', undefined, 'short', PasswordStrengthValidationFailed],
  ])('%s', async (_case, v4password, v5password, typed, expected) => {
    const { localDb, serviceV4Migration } = await createPhone({ v4password, v5password })
    serviceV4Migration.migrationPayload = { v4password: await encode(typed) }
    const moving = serviceV4Migration.migrationAccount.migrateV4PasswordToV5()
    if (typeof expected === 'boolean') expect(await moving).toBe(expected)
    else await expect(moving).rejects.toThrow(expected)
    // For the four rows: today's password, the typed one, and twice none, where the app must still
    // be without a password.
    const opens = v5password ?? (expected === true ? typed : undefined)
    expect(await localDb.isPasswordSet()).toBe(opens !== undefined)
    if (opens) await localDb.verifyPassword({ password: await encode(opens) })
  })

  it.each([
    ['that opens the app', 'password of today', true],
    ['that doesn’t', 'old password', false],
  ])(
    'never stays in plain text, and only as long as it is needed: one %s',
    async (_case, stored, opensApp) => {
      const { secureItems } = platform
      const { serviceV4Migration } = await createPhone({ v5password: 'password of today' })
      await secureItems.set({ name: 'password', value: stored })
      const convert = (isStillNeeded: boolean) =>
        serviceV4Migration.migrationSecurePassword.convertV4SecurePasswordToV5({ isStillNeeded })
      // The first call moves the plain item 'password' to 'v4Password', encoded, and keeps it
      // because it is still needed. The result tells only whether it opens the app.
      expect(await convert(true)).toBe(opensApp)
      expect(await secureItems.get('password')).toBeUndefined()
      const kept = await secureItems.get('v4Password')
      expect(kept && isEncodedSensitiveText(kept)).toBe(true)
      // Works from the encoded item, as the plain one is gone, and deletes it even if it doesn't
      // open the app.
      expect(await convert(false)).toBe(opensApp)
      expect(await secureItems.get('v4Password')).toBeUndefined()
    },
  )
})

it('brings recipients, history, bookmarks, tokens and settings', async () => {
  const phone = await createPhone({ v5password: 'password of today' })
  const { serviceAddressBook, serviceDiscovery, serviceV4Migration, simpleDb } = phone
  const old = { url: 'https://example.org/', title: 'Mine' }
  await serviceDiscovery.setBrowserBookmarks({ bookmarks: [old] })
  const run = await migrateWallets(phone)
  // The second round must find everything in place; the lists below would show duplicates.
  for (let times = 0; times < 2; times += 1) {
    const password = await encode('password of today')
    await serviceV4Migration.migrationAddressBook.convertV4ContactsToV5({ run, password })
    await serviceV4Migration.migrationHistory.convertV4HistoryToV5({ run })
    await serviceV4Migration.migrationDiscover.convertV4DiscoverToV5()
    await serviceV4Migration.migrationCustomTokens.convertV4CustomTokensToV5({ run })
  }
  // The currency is fetched last and may fail without a server. Theme and language are settled
  // before, so the check at the end holds all the same.
  await serviceV4Migration.migrationSettings.migrateBaseSettings().catch(() => undefined)
  // Errors caught by attempt land in this list instead of being thrown, so a test that didn't look
  // here would miss them.
  expect(run.notMoved).toEqual([])
  expect((await serviceAddressBook.getItems()).map(({ name }) => name)).toEqual(['Old friend'])
  expect((await serviceDiscovery.getBrowserBookmarks()).map(({ title }) => title)).toEqual([
    'Mine',
    'example.net',
  ])
  const accountId = "hd-1--m/44'/60'/0'/0/0"
  const accountAddress = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266'
  const tokens = await simpleDb.customTokens.getCustomTokens({
    accountId,
    accountXpubOrAddress: accountAddress,
    networkId: 'evm--31999',
  })
  expect(tokens.map(({ symbol }) => symbol)).toEqual(['OLDT'])
  const { confirmedTxs } = await simpleDb.localHistory.getAccount({
    networkId: 'evm--1',
    accountAddress,
  })
  expect(confirmedTxs.map(({ decodedTx }) => [decodedTx.accountId, decodedTx.actions.length])).toEqual([
    [accountId, 1],
  ])
  // The theme was 'system' and took the old value; a locale is taken over only if LOCALES_OPTION
  // has it.
  expect(await settingsPersistAtom.get()).toMatchObject({ theme: 'dark', locale: 'system' })
})
