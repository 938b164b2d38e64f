/*
 * Runs renaming, reordering and removal through the proxy of a test background, and checks the
 * outcome in its local database, its change history and the events sent. Each test calls setUp for
 * a background of its own, but the event bus is shared by all of them, which is why spies are
 * restored after each test. Failures are brought about by replacing single methods of the database
 * or of other services.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import { encodeSensitiveTextAsync, encryptRevealableSeed } from '@secret/index'
import { createAccount } from '@chains/testing/testVault'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { EChangeHistoryContentType, EChangeHistoryEntityType } from '@shared/enums/changeHistory'
import { RenameDuplicateNameError } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'

const { Account, IndexedAccount } = EChangeHistoryEntityType
const type = EDBAccountType.SIMPLE
const password = await encodeSensitiveTextAsync({ text: 'password' })
const xfp = '73c5da0a'

// The spy on the shared event bus would otherwise carry its calls, and in the last test its
// replaced behaviour, into the next test.
afterEach(() => vi.restoreAllMocks())

/** Three wallets of one phrase, and single accounts named "A", "B" and "C". */
async function setUp({ walletId = 'watching' } = {}) {
  const { backgroundApi, backgroundApiProxy } = createTestBackground()
  const { localDb, simpleDb } = backgroundApi
  await localDb.setPassword({ password })
  const rs = await encryptRevealableSeed({ rs: { entropyWithLangPrefixed: '01', seed: 'aa' }, password })
  // The same fingerprint on all three is what lets a universal rename find them together. The
  // tests rely on the ids hd-1, hd-2 and hd-3, and on a first account at index 0 in each.
  for (let count = 0; count < 3; count += 1) await localDb.createHDWallet({ password, rs, walletXfp: xfp })
  const accounts = ['A', 'B', 'C'].map((name) =>
    createAccount({ id: `${walletId}--60--${name}`, name, type }),
  )
  await localDb.addAccountsToWallet({ walletId, accounts })

  // Spied on only after the wallets and accounts are in place, so events from the setup are not
  // counted. Events still go out, unless a test replaces the behaviour.
  const emit = vi.spyOn(appEventBus, 'emit')
  const countUpdates = () => emit.mock.calls.filter(([name]) => name === 'AccountUpdate').length
  const getHistory = async (entityType: EChangeHistoryEntityType, entityId: string) => {
    const subject = { entityType, entityId, contentType: EChangeHistoryContentType.Name }
    const changes = await simpleDb.changeHistory.getChangeHistory(subject)
    return changes.map(({ oldValue, value }) => [oldValue, value])
  }
  const getNames = async () => (await localDb.getAllIndexedAccounts()).indexedAccounts.map(({ name }) => name)
  // Joins the last letters of the ids in list order, so that a whole order reads as one string,
  // such as "ACB".
  const listIds = async () =>
    (await localDb.getSingletonAccountsOfWallet({ walletId })).accounts.map(({ id }) => id.at(-1)).join('')
  const { serviceAccount } = backgroundApiProxy
  return {
    backgroundApi,
    localDb,
    serviceAccount,
    accounts,
    emit,
    countUpdates,
    getHistory,
    getNames,
    listIds,
  }
}

it('renames what there is to be renamed, and remembers the old name', async () => {
  const { serviceAccount, accounts, countUpdates, getHistory } = await setUp()
  const [{ id: accountId }] = accounts
  // Three ways to have nothing to rename: an empty name, the name it already has, and an id
  // without a record. Each returns before the database is written.
  await serviceAccount.setAccountName({ accountId, name: '' })
  await serviceAccount.setAccountName({ accountId, name: 'A' })
  await serviceAccount.setAccountName({ accountId: 'watching--60--none', name: 'New' })
  expect(countUpdates()).toBe(0)

  // The database rejects the taken name before the event and the history entry, so the count below
  // is 1, from the next rename alone.
  const taken = serviceAccount.setAccountName({ accountId, name: 'B', shouldCheckDuplicate: true })
  await expect(taken).rejects.toThrow(RenameDuplicateNameError)
  // With both ids given the account wins: the history gets an entry for it, and none for hd-1--0.
  await serviceAccount.setAccountName({ accountId, indexedAccountId: 'hd-1--0', name: 'New' })
  expect(countUpdates()).toBe(1)
  expect(await getHistory(Account, accountId)).toEqual([['A', 'New']])
  expect(await getHistory(IndexedAccount, 'hd-1--0')).toEqual([])
})

it('renames an index in all wallets of a phrase, whatever happens in one of them', async () => {
  const { localDb, serviceAccount, countUpdates, getHistory, getNames } = await setUp()
  // Bound before the spy replaces the method. Calling localDb.setAccountName inside the mock would
  // call the mock again.
  const rename = localDb.setAccountName.bind(localDb)
  const setAccountName = vi.spyOn(localDb, 'setAccountName').mockImplementation(async (args) => {
    // Stands for one wallet that fails midway. The failure is logged, and hd-3 after it must still
    // be renamed.
    if (args.indexedAccountId === 'hd-2--0') throw new Error('Locked')
    await rename(args)
  })
  const renaming = { index: 0, indexedAccountId: 'hd-1--0', name: 'Savings', shouldCheckDuplicate: true }
  await serviceAccount.setUniversalIndexedAccountName({ ...renaming, walletXfp: xfp })
  expect(await getNames()).toEqual(['Savings', 'Account 1', 'Savings'])
  // One event for three wallets, because the single renames are told to stay silent and the
  // universal one speaks once at the end.
  expect(countUpdates()).toBe(1)
  expect(await getHistory(IndexedAccount, 'hd-3--0')).toEqual([['Account 1', 'Savings']])
  // The user's own account is tried twice, first for the duplicate check and again in the loop.
  // The second try finds the name already set and stops before the database, so hd-1--0 appears
  // once. The other wallets skip the sync item.
  const synced = setAccountName.mock.calls.filter(([args]) => !args.skipSaveLocalSyncItem)
  expect(synced.map(([{ indexedAccountId }]) => indexedAccountId)).toEqual(['hd-1--0'])

  await localDb.addIndexedAccount({ walletId: 'hd-1', indexes: [1], names: { 1: 'Taken' } })
  const taken = serviceAccount.setUniversalIndexedAccountName({ ...renaming, name: 'Taken', walletXfp: xfp })
  await expect(taken).rejects.toThrow(RenameDuplicateNameError)
  // The own account is tried before the loop and outside its error logging, so a taken name
  // rejects the whole call and no wallet is changed.
  expect(await getNames()).toEqual(['Savings', 'Account 1', 'Savings', 'Taken'])

  // Without a fingerprint only the wallet of the given indexed account is renamed. Its event
  // brings the count from 1 to 2, as the rejected rename sent none.
  await serviceAccount.setUniversalIndexedAccountName({ ...renaming, name: 'Only here' })
  expect((await getNames())[0]).toBe('Only here')
  expect(countUpdates()).toBe(2)
})

it('moves accounts between others that were never moved, and to the top', async () => {
  const { localDb, serviceAccount, accounts, countUpdates, listIds } = await setUp()
  const [a, b, c] = accounts.map(({ id }) => id)
  await serviceAccount.insertAccountOrder({ targetAccountId: c, startAccountId: a, endAccountId: b })
  expect(await listIds()).toBe('ACB')
  // With no start account the target goes above the end account: b above a, then c above b, which
  // gives "CBA". The earlier move did not ask for an event, so two are counted.
  await serviceAccount.insertAccountOrder({ targetAccountId: b, endAccountId: a, emitEvent: true })
  await serviceAccount.insertAccountOrder({ targetAccountId: c, endAccountId: b, emitEvent: true })
  expect(await listIds()).toBe('CBA')
  expect((await localDb.getAccount({ accountId: c })).accountOrder).toBe(0.25)
  expect(countUpdates()).toBe(2)

  await localDb.addIndexedAccount({ walletId: 'hd-1', indexes: [1, 2] })
  await serviceAccount.insertIndexedAccountOrder({
    targetIndexedAccountId: 'hd-1--2',
    startIndexedAccountId: 'hd-1--0',
    endIndexedAccountId: 'hd-1--1',
  })
  const { accounts: indexed } = await localDb.getIndexedAccountsOfWallet({ walletId: 'hd-1' })
  expect(indexed.map(({ index }) => index)).toEqual([0, 2, 1])
})

it('removes an account with what hangs on it, and tells the other wallet last', async () => {
  const { backgroundApi, localDb, serviceAccount, accounts, emit, listIds } = await setUp({
    walletId: 'external',
  })
  const { serviceDApp, serviceDappSide, serviceDBBackup } = backgroundApi
  const [account] = accounts
  const steps: unknown[] = []
  // Events are noted instead of delivered, in the same list as the service calls, so that their
  // order relative to each other can be checked.
  emit.mockImplementation((...[name]) => void steps.push(name))
  // Keeps only the names of the arguments, enough to tell removal by accountId from removal by
  // indexedAccountId.
  const note = (step: string) => async (args: object) => void steps.push([step, ...Object.keys(args)])
  vi.spyOn(serviceDApp, 'removeDappConnectionAfterAccountRemove').mockImplementation(note('dapps'))
  vi.spyOn(serviceDappSide, 'disconnectExternalWallet').mockImplementation(note('disconnect'))
  // Both attempts to clear the backup reject here. They are logged, and must not stop the removal.
  vi.spyOn(serviceDBBackup, 'removeBackupImportedAccount').mockRejectedValue(new Error('Offline'))
  await serviceAccount.removeAccount({ account })
  expect(steps).toEqual([['dapps', 'accountId'], 'AccountUpdate', 'AccountRemove', ['disconnect', 'account']])
  expect(await listIds()).toBe('BC')

  // A derived account that belongs to hd-1--0. Removing the indexed account must leave this record
  // stored.
  await localDb.addAccountsToWallet({
    walletId: 'hd-1',
    accounts: [createAccount({ id: "hd-1--m/44'/60'/0'/0/0", indexedAccountId: 'hd-1--0', type })],
  })
  const indexedAccount = await localDb.getIndexedAccount({ id: 'hd-1--0' })
  await serviceAccount.removeAccount({ indexedAccount })
  expect(await localDb.getIndexedAccountSafe({ id: 'hd-1--0' })).toBeUndefined()
  expect((await localDb.getAllAccounts({ ids: ["hd-1--m/44'/60'/0'/0/0"] })).accounts).toHaveLength(1)
})
