/*
 * Runs imports, watched addresses, restores from another device and external wallets against a new
 * test set in each test. The set's prompt stands in for the password dialog, so its calls show
 * when a user would be asked, and its emit shows the events. Results are compared with what the
 * local database holds afterwards, since a refused call must leave nothing there. Spies are undone
 * after each test, while a changed settings atom has to be reset by the test that changes it.
 */
import { afterEach, expect, it, onTestFinished, vi } from 'vitest'
import { decryptImportedCredential, encodeSensitiveTextAsync } from '@secret/index'
import { createAccount } from '@chains/testing/testVault'
import { EChangeHistoryContentType, EChangeHistoryEntityType } from '@shared/enums/changeHistory'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { InvalidAddress, RenameDuplicateNameError } from '@shared/errors'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { settingsPersistAtom } from '@background/states/atoms'
import { createAccountTestSet, evmAddress, evmKey, password } from '../../../testing/createAccountTestSet'

const networkId = presetNetworksMap.eth.id
const encode = (text: string) => encodeSensitiveTextAsync({ text })

afterEach(() => vi.restoreAllMocks())

it('imports a key once, however often it is typed', async () => {
  const { backgroundApi, localDb, serviceAccount, prompt, emit } = await createAccountTestSet()
  // A leading space, the 0x prefix, capitals and a line break: the stored key below has to equal
  // the plain evmKey regardless.
  const input = await encode(` 0x${evmKey.toUpperCase()}\n`)
  const { accounts, ...result } = await serviceAccount.addImportedAccount({ input, networkId })
  expect(result).toEqual({ networkId, walletId: 'imported', isOverrideAccounts: false })
  expect(accounts).toMatchObject([{ address: evmAddress, createAtNetwork: networkId }])
  expect(prompt).toHaveBeenCalledExactlyOnceWith({ reason: EReasonForNeedPassword.CreateOrRemoveWallet })
  expect(emit.mock.calls.map(([name]) => name)).toEqual(
    expect.arrayContaining(['AddDBAccountsToWallet', 'AccountUpdate']),
  )

  const accountId = accounts[0]?.id ?? ''
  const { credential } = await localDb.getCredential(accountId)
  expect(await decryptImportedCredential({ credential, password })).toEqual({ privateKey: evmKey })
  const getName = async () => (await localDb.getAccount({ accountId })).name
  expect(await getName()).toBe('Account 1')

  // The same key under a new name. The account is found again, so it is renamed from 'Account 1'
  // to 'Savings' instead of being added a second time.
  const again = { input, networkId, name: 'Savings', shouldCheckDuplicateName: true }
  expect(await serviceAccount.addImportedAccount(again)).toMatchObject({ isOverrideAccounts: true })
  expect(await getName()).toBe('Savings')
  const getHistory = () =>
    backgroundApi.simpleDb.changeHistory.getChangeHistory({
      entityType: EChangeHistoryEntityType.Account,
      contentType: EChangeHistoryContentType.Name,
      entityId: accountId,
    })
  // The history is polled, as the entry may be written after the import has returned.
  await vi.waitFor(async () =>
    expect(await getHistory()).toMatchObject([{ oldValue: 'Account 1', value: 'Savings' }]),
  )
})

it('refuses a key before it asks for the password, and writes nothing', async () => {
  const { localDb, serviceAccount, prompt } = await createAccountTestSet()
  const input = await encode(evmKey)
  await serviceAccount.addWatchingAccount({ input: evmAddress, networkId, name: 'Other wallet' })
  await serviceAccount.addImportedAccount({ input, networkId, name: 'Savings' })
  // Forgets the prompt of the successful import above, so that the later check counts the refused
  // ones alone.
  prompt.mockClear()
  // Another key of the same length and still valid hex, so that only the taken name can be the
  // reason for its refusal.
  const other = await encode(evmKey.replace('ac', 'ad'))
  const named = { networkId, name: 'Savings', shouldCheckDuplicateName: true }
  // An empty name skips the check for duplicates in prepareImport, which leaves the key itself as
  // the cause of the error.
  const add = (typed: string) => serviceAccount.addImportedAccount({ ...named, name: '', input: typed })
  await expect(add(evmKey)).rejects.toThrow('not encoded')
  await expect(add(await encode('abc'))).rejects.toThrow('Invalid private key')
  // Three hex digits after the prefix: ensureIsPrivateKeyHex wants whole bytes, thus pairs of
  // digits.
  const credential = await encode('0xabc')
  await expect(serviceAccount.addImportedAccountWithCredential({ credential, networkId })).rejects.toThrow(
    'Invalid private key',
  )
  await expect(serviceAccount.addImportedAccount({ ...named, input: other })).rejects.toThrow(
    RenameDuplicateNameError,
  )
  expect(prompt).not.toHaveBeenCalled()

  prompt.mockRejectedValueOnce(new Error('Cancelled'))
  await expect(serviceAccount.addImportedAccount({ input: other, networkId })).rejects.toThrow('Cancelled')
  // The one credential is that of 'Savings'. The watched account has none, and the cancelled
  // import left none.
  expect(await localDb.getAllCredentials()).toHaveLength(1)
})

it('watches addresses without a password, and one that comes from a link', async () => {
  const { localDb, serviceAccount, prompt } = await createAccountTestSet()
  const watch = (input: string, isUrlAccount?: boolean) =>
    serviceAccount.addWatchingAccount({ input, networkId, isUrlAccount, fallbackName: 'Watched' })
  // Spaces and mixed case are accepted, while the id and the address of the account come out
  // trimmed and in lower case.
  const { accounts } = await watch(' 0xf39Fd6e51aad88F6F4ce6aB8827279cffFb92266 ')
  expect(accounts).toMatchObject([{ id: `watching--60--${evmAddress}`, address: evmAddress }])
  expect((await localDb.getAccount({ accountId: accounts[0]?.id ?? '' })).name).toBe('Watched')
  await watch(evmAddress, true)
  // An address from a link has the fixed id watching--url, so the second one takes the place of
  // the first and counts as an override.
  expect(await watch(evmAddress.replace('f39f', 'f390'), true)).toMatchObject({
    accounts: [{ id: 'watching--url' }],
    isOverrideAccounts: true,
  })
  await expect(watch('0xabc')).rejects.toThrow(InvalidAddress)
  expect(prompt).not.toHaveBeenCalled()
})

// In each row, ofAddress and ofInput are what the two searches for derive types find; without
// ofInput that search rejects. Then, tried lists the derive types handed to the add method, and
// added counts the accounts that each of the two restores reports.
it.each<
  [string, { address?: string; ofAddress?: string; ofInput?: string[]; tried: string[]; added: number }]
>([
  ['the address tells how it was derived', { ofAddress: 'b', tried: ['b'], added: 1 }],
  ['only one way fits', { address: '0x1', ofInput: ['a'], tried: ['a'], added: 1 }],
  ['no way gives the known address', { address: '0x1', ofInput: ['a', 'b'], tried: ['a', 'b'], added: 0 }],
  ['several ways give the known address', { ofInput: ['a', 'b'], tried: ['a', 'b'], added: 2 }],
  ['no address is known', { address: '', ofInput: ['a', 'b'], tried: ['a', 'b'], added: 2 }],
  ['nothing is known', { address: '', tried: ['default'], added: 1 }],
])('restores an account of another device when %s', async (_, { tried, added, ...known }) => {
  const { backgroundApi, localDb } = await createAccountTestSet()
  const { serviceAccount, serviceNetwork } = backgroundApi
  // Without an address in the row, the known one is evmAddress in capitals, which still has to
  // match the derived address when several ways are compared.
  const { address = evmAddress.toUpperCase(), ofAddress, ofInput } = known
  vi.spyOn(serviceNetwork, 'getDeriveTypeByAddress').mockResolvedValue(ofAddress)
  const findOfInput = vi.spyOn(serviceNetwork, 'getAccountImportingDeriveTypes')
  if (ofInput) findOfInput.mockResolvedValue(ofInput)
  else findOfInput.mockRejectedValue(new Error('Unreadable'))
  // These spies only record: the real methods run, so accounts are really derived and stored.
  const addWithKey = vi.spyOn(serviceAccount, 'addImportedAccountWithCredential')
  const addWatching = vi.spyOn(serviceAccount, 'addWatchingAccount')

  const account = createAccount({ name: 'Savings', address })
  const input = { networkId, input: evmAddress, skipEventEmit: true }
  const restored = [
    await serviceAccount.restoreImportedAccountByInput({
      ...input,
      importedAccount: account,
      privateKey: evmKey,
    }),
    await serviceAccount.restoreWatchingAccountByInput({ ...input, watchingAccount: account }),
  ]
  // With one way to try, the address isn't compared, so '0x1' still adds an account. With two,
  // each result must equal '0x1' and none does. An empty address turns the comparison off, and
  // both are added.
  for (const { addedAccounts } of restored) expect(addedAccounts).toHaveLength(added)
  for (const { mock } of [addWithKey, addWatching]) {
    expect(mock.calls.map(([{ deriveType }]) => deriveType)).toEqual(tried)
  }
  const { accounts } = await localDb.getAllAccounts()
  // Two ways that lead to the same address write the same account. Even where added is 2, one
  // imported and one watched account are stored.
  expect(accounts.map(({ name }) => name)).toEqual(added ? ['Savings', 'Savings'] : [])
})

it('never fails to restore, whatever the other device sends', async () => {
  const { backgroundApi } = await createAccountTestSet()
  // Address, key and network are all unusable. Failed searches count as nothing found and a failed
  // add is swallowed, so an empty list is left.
  const restored = await backgroundApi.serviceAccount.restoreImportedAccountByInput({
    importedAccount: createAccount({ address: '?' }),
    input: '?',
    privateKey: '?',
    networkId: 'none--1',
  })
  expect(restored).toEqual({ addedAccounts: [] })
})

const connectionInfo = { walletConnect: { impl: '', topic: 'topic' } }
/**
 * It has no networkIds on purpose: a WalletConnect session is refused without them, while the
 * injected wallet in the last test does without.
 */
const accountInfo = { addresses: { evm: '0x1,0x2' }, impl: 'evm', createAtNetwork: networkId, name: 'Fox' }

it('has one account for all EVM networks of a session, and one for each other network', async () => {
  const { localDb, serviceAccount } = await createAccountTestSet()
  const polygon = presetNetworksMap.polygon.id
  // Polygon comes first, and the stored EVM account gets it as createAtNetwork, in place of the
  // one in accountInfo.
  const networkIds = [polygon, networkId, 'sol--101']
  const connectResult = { connectionInfo, accountInfo: { ...accountInfo, networkIds } }
  const { accounts } = await serviceAccount.addExternalAccount({ connectResult })
  // The EVM account is bound to no single network, so its networks stay undefined. The Solana
  // account lists its own, and its id ends with the network's id.
  expect(accounts.map(({ id, impl, networks }) => [id, impl, networks])).toEqual([
    ['external--wc--topic--evm', 'evm', undefined],
    ['external--wc--topic--sol--101', 'sol', ['sol--101']],
  ])
  const stored = await localDb.getSingletonAccountsOfWallet({ walletId: 'external' })
  expect(stored.accounts).toMatchObject([
    { name: 'Fox 1', connectionInfo, connectedAddresses: accountInfo.addresses, createAtNetwork: polygon },
    { name: 'Fox 2' },
  ])
  await expect(
    serviceAccount.addExternalAccount({ connectResult: { connectionInfo, accountInfo } }),
  ).rejects.toThrow('missing')
})

it('asks before accounts are added or removed whose keys lie elsewhere, where the settings want it', async () => {
  const { localDb, serviceAccount, prompt } = await createAccountTestSet()
  const add = (topic: string) =>
    serviceAccount.addExternalAccount({
      connectResult: {
        connectionInfo: { walletConnect: { impl: '', topic } },
        accountInfo: { ...accountInfo, networkIds: [networkId] },
      },
    })
  const { accounts } = await add('one')
  expect(prompt).not.toHaveBeenCalled()

  // Anybody's account would be an allowed recipient from then on.
  await settingsPersistAtom.set((settings) => ({ ...settings, transferAllowList: true }))
  // Runs even if an expectation fails, so the setting can't leak into other tests through the
  // shared atom.
  onTestFinished(async () => {
    await settingsPersistAtom.set(JOTAI_RESET)
  })
  // Rejects from here on, not just once, because both the adding and the removal below must ask.
  prompt.mockRejectedValue(new Error('Cancelled'))
  await expect(add('two')).rejects.toThrow('Cancelled')
  await expect(serviceAccount.removeAccount({ account: accounts[0] })).rejects.toThrow('Cancelled')
  // Still the first account: 'two' was never added and 'one' wasn't removed.
  expect((await localDb.getAllAccounts()).accounts).toHaveLength(1)
})

it('tells of networks that only the other wallet knows', async () => {
  const { serviceAccount, emit } = await createAccountTestSet()
  const { accounts } = await serviceAccount.addExternalAccount({
    connectResult: {
      connectionInfo: { evmInjected: { global: 'ethereum', name: 'Fox' } },
      accountInfo,
      notSupportedNetworkIds: ['evm--7', 'evm--8'],
    },
  })
  expect(accounts).toMatchObject([{ id: 'external--60--injected--ethereum', createAtNetwork: networkId }])
  expect(emit).toHaveBeenLastCalledWith('ShowToast', {
    method: 'error',
    title: 'Not supported network: evm--7, evm--8',
  })
})
