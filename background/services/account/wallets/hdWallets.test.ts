/*
 * Runs the wallet methods of serviceAccount from end to end: creating, validating, revealing,
 * removing, renaming and ordering. Each test calls setUp for a background of its own with a
 * password already set, acts through the proxy, and then looks at the results, the local database
 * and the events that went over the bus. The atoms and the event bus are imported by the module
 * and shared by the tests, so the hooks reset the former, and spies and listeners have to be taken
 * off again.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { listEvents } from '@background/testing/listEvents'
import { createTestBackground } from '@background/testing/createTestBackground'
import { decodeSensitiveTextAsync, encodeSensitiveTextAsync } from '@secret/index'
import { devSettingsPersistAtom, passwordPersistAtom, settingsPersistAtom } from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { EChangeHistoryContentType, EChangeHistoryEntityType } from '@shared/enums/changeHistory'
import { EMnemonicType } from '@shared/enums/mnemonicType'
import { EPasswordMode, EReasonForNeedPassword } from '@shared/enums/password'
import { InvalidMnemonic, RenameDuplicateNameError } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

/**
 * Both are twelve words of the BIP39 list, the last of which makes the checksum come out right. So
 * changing just that word, as a test below does, gives a phrase of known words that is still
 * invalid.
 */
const phrase = `${'abandon '.repeat(11)}about`
const otherPhrase = `${'test '.repeat(11)}junk`
/**
 * Twenty-four words that pass the TON check but not the BIP39 one, so that validateMnemonic
 * reports TON without isBothKinds.
 */
const tonPhrase =
  'hospital stove relief fringe tongue always charge angry urge sentence again match ' +
  'nerve inquiry senior coconut label tumble carry category beauty bean road solution'
const password = await encodeSensitiveTextAsync({ text: '123456' })
const encode = (text: string) => encodeSensitiveTextAsync({ text })

// The settings are spread first, so only the one flag differs from what they held.
beforeEach(async () => {
  await passwordPersistAtom.set(JOTAI_RESET)
  await settingsPersistAtom.set((settings) => ({ ...settings, protectCreateOrRemoveWallet: false }))
})
// The removal test leaves setTimeout faked. Restoring it here rather than in that test also covers
// a run that fails half way.
afterEach(async () => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  await passwordPersistAtom.set(JOTAI_RESET)
  await devSettingsPersistAtom.set(JOTAI_RESET)
})

async function setUp() {
  const { backgroundApi, backgroundApiProxy } = createTestBackground()
  await backgroundApi.servicePassword.setPassword(password, EPasswordMode.PASSCODE)
  // Without a mock implementation the spy only records, and listeners still get their events.
  const emit = vi.spyOn(appEventBus, 'emit')
  const { localDb } = backgroundApi
  // The first three records are there before a test creates anything, so cutting them off leaves
  // the ids of the created wallets alone, in the order of the list.
  const listWalletIds = async () => (await localDb.getAllWallets()).wallets.map(({ id }) => id).slice(3)
  return { backgroundApi, localDb, emit, listWalletIds, serviceAccount: backgroundApiProxy.serviceAccount }
}

it('makes a wallet of a phrase however it is typed, with one key derivation, and gives it back', async () => {
  const { serviceAccount, backgroundApi, emit } = await setUp()
  const { servicePassword } = backgroundApi
  // Starts without a remembered password, and the spy comes after setUp, so the key derivations of
  // setPassword are not counted. What is counted is the password check and the creation together.
  servicePassword.clearCachedPassword()
  const deriveKey = vi.spyOn(crypto.subtle, 'deriveKey')
  await servicePassword.verifyPassword({ password })
  // With a text as its pattern, replace changes the first blank only: one gap becomes blank, tab,
  // blank, and the whole gets a line break in front and blanks behind. Splitting on any run of
  // whitespace has to undo all of it.
  const mnemonic = await encode(`\n ${phrase.replace(' ', ' \t ')}  `)
  const created = await serviceAccount.createHDWallet({ mnemonic, name: 'Savings', isWalletBackedUp: true })
  // Derivations with a single iteration are cheap and may happen as often as they like; only those
  // that repeat the hash count.
  const isStretching = ([algorithm]: Parameters<typeof crypto.subtle.deriveKey>) =>
    typeof algorithm === 'object' && 'iterations' in algorithm && algorithm.iterations > 1
  expect(deriveKey.mock.calls.filter(isStretching)).toHaveLength(1)

  expect(created).toMatchObject({
    wallet: { id: 'hd-1', name: 'Savings', backuped: true, avatarInfo: { img: expect.any(String) } },
    indexedAccount: { id: 'hd-1--0' },
  })
  // The wallet and its first account arrive together, so there is one event and not two.
  expect(listEvents(emit, 'WalletUpdate')).toEqual([['WalletUpdate']])

  const prompt = vi.spyOn(servicePassword, 'promptPasswordVerify')
  const revealed = await serviceAccount.getHDAccountMnemonic({ walletId: 'hd-1' })
  // What comes back is the tidied phrase with single blanks, not the text as it was typed.
  expect(await decodeSensitiveTextAsync({ encodedText: revealed.mnemonic })).toBe(phrase)
  // getHDAccountMnemonic asks by wallet, and this shows that the question ends in the general
  // prompt with the default reason.
  expect(prompt).toHaveBeenCalledWith({ reason: EReasonForNeedPassword.CreateOrRemoveWallet })
  await expect(serviceAccount.getHDAccountMnemonic({ walletId: 'imported' })).rejects.toThrow('Not a HD')
})

it('has one wallet for a phrase, also when it is entered twice at once, unless a developer wants more', async () => {
  const { serviceAccount, localDb, emit, listWalletIds } = await setUp()
  const create = async (text: string) => serviceAccount.createHDWallet({ mnemonic: await encode(text) })
  // All three creations start before one has finished, so the two equal phrases race each other. A
  // check for an existing wallet that ran outside the write would let both through.
  const created = await Promise.all([phrase, phrase, otherPhrase].map(create))
  const [first, second] = created
  expect(second.wallet.id).toBe(first.wallet.id)
  expect(second.indexedAccount).toEqual(first.indexedAccount)
  // Of the two equal phrases one makes the wallet and the other finds it, so three calls give one
  // override, two events and two credentials.
  expect(created.filter(({ isOverrideWallet }) => isOverrideWallet)).toHaveLength(1)
  expect(listEvents(emit, 'WalletUpdate')).toHaveLength(2)
  expect(await localDb.getAllCredentials()).toHaveLength(2)

  await devSettingsPersistAtom.set({ enabled: true, settings: { allowAddSameHDWallet: true } })
  // With the developer setting the same phrase gets a wallet of its own, under the next free
  // number after hd-1 and hd-2.
  expect(await create(phrase)).toMatchObject({ wallet: { id: 'hd-3' } })
  expect(await listWalletIds()).toEqual(['hd-1', 'hd-2', 'hd-3'])
})

it('refuses what is no phrase, or one of the wrong kind, and writes nothing', async () => {
  const { serviceAccount, localDb } = await setUp()
  const mnemonic = await encode(tonPhrase)
  expect(await serviceAccount.validateMnemonic(mnemonic)).toEqual({
    mnemonic: tonPhrase,
    mnemonicType: EMnemonicType.TON,
  })
  const accountId = 'imported--607--aa'
  // Twelve times the same word: each is in the list, but the checksum fails.
  const wrong = await encode(phrase.replace('about', 'abandon'))
  const encodedPhrase = await encode(phrase)
  // Functions rather than promises, so that each call starts only when its turn comes. Promises
  // made here would reject while the loop still waits for an earlier one, and count as unhandled.
  const refusals: [refused: () => Promise<unknown>, message: string][] = [
    [() => serviceAccount.createHDWallet({ mnemonic: phrase }), 'not encoded'],
    [() => serviceAccount.createHDWallet({ mnemonic }), 'TON mnemonic is not supported'],
    [() => serviceAccount.createHDWallet({ mnemonic: wrong }), new InvalidMnemonic().message],
    [() => serviceAccount.createHDWalletWithRs({ rs: 'aa', password: '123456' }), 'not encoded'],
    [
      () => serviceAccount.saveTonImportedAccountMnemonic({ mnemonic: encodedPhrase, accountId }),
      'Not a TON mnemonic',
    ],
    [
      () => serviceAccount.saveTonImportedAccountMnemonic({ mnemonic, accountId: 'hd-1--0' }),
      'Not a imported',
    ],
    [() => serviceAccount.getTonImportedAccountMnemonic({ accountId: 'hd-1--0' }), 'Not a Ton Imported'],
  ]
  // A text given to toThrow need only be part of the message, so these fragments match without the
  // method name in front.
  for (const [refused, message] of refusals) await expect(refused()).rejects.toThrow(message)
  expect(await localDb.getAllCredentials()).toEqual([])
})

it('keeps a TON phrase beside the account that was made from it', async () => {
  const { serviceAccount, backgroundApi } = await setUp()
  const accountId = 'imported--607--aa'
  await serviceAccount.saveTonImportedAccountMnemonic({ mnemonic: await encode(tonPhrase), accountId })
  // Mocked after the phrase was saved, so only the reveal gets its password from here.
  const prompt = vi
    .spyOn(backgroundApi.servicePassword, 'promptPasswordVerify')
    .mockResolvedValue({ password })
  const { mnemonic } = await serviceAccount.getTonImportedAccountMnemonic({ accountId })
  expect(await decodeSensitiveTextAsync({ encodedText: mnemonic })).toBe(tonPhrase)
  expect(prompt).toHaveBeenCalledWith({ reason: EReasonForNeedPassword.RevealSecret })
})

it('tells when a phrase is of both kinds, and takes it as either', async () => {
  const { serviceAccount, backgroundApi } = await setUp()
  vi.spyOn(backgroundApi.servicePassword, 'promptPasswordVerify').mockResolvedValue({ password })
  // Twenty-two times the first word and two more make 24 words, chosen so that the BIP39 checksum
  // and the TON check both pass. The common kind is reported, with isBothKinds beside it.
  const mnemonic = await encode(`${'abandon '.repeat(22)}acid oak`)
  expect(await serviceAccount.validateMnemonic(mnemonic)).toMatchObject({
    mnemonicType: EMnemonicType.BIP39,
    isBothKinds: true,
  })
  expect(await serviceAccount.createHDWallet({ mnemonic })).toMatchObject({ wallet: { id: 'hd-1' } })
  // The same phrase now goes the TON way, although validateMnemonic names it BIP39. Only
  // isBothKinds can let it in.
  const { accounts } = await serviceAccount.createTonImportedWallet({ mnemonic })
  const [{ id: accountId }] = accounts
  const revealed = await serviceAccount.getTonImportedAccountMnemonic({ accountId })
  expect(await decodeSensitiveTextAsync({ encodedText: revealed.mnemonic })).toMatch(/acid oak$/)
})

it('removes a wallet with all that hangs on it, but none of the wallets that exist once', async () => {
  const { serviceAccount, backgroundApi, localDb, emit, listWalletIds } = await setUp()
  // One after the other, so that the first phrase is surely hd-1 and the second hd-2.
  for (const text of [phrase, otherPhrase])
    await serviceAccount.createHDWallet({ mnemonic: await encode(text) })
  await expect(serviceAccount.removeWallet({ walletId: '' })).rejects.toThrow('walletId is required')
  await expect(serviceAccount.removeWallet({ walletId: 'watching' })).rejects.toThrow('not allowed')

  const { serviceDApp, serviceDBBackup } = backgroundApi
  const disconnect = vi.spyOn(serviceDApp, 'removeDappConnectionAfterWalletRemove')
  // The backup fails on purpose: the removal must still finish, since that step only logs its
  // failure.
  const removeBackup = vi
    .spyOn(serviceDBBackup, 'removeBackupHDWallet')
    .mockRejectedValue(new Error('Offline'))
  // Forgets the events of the two creations, so that the one expected below is that of the
  // removal.
  emit.mockClear()
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  // Not awaited yet, because the removal waits 1500 ms on a timer that is faked and moves only
  // when told to.
  const removal = serviceAccount.removeWallet({ walletId: 'hd-1' })
  // The first tries may come before the removal has set its timer, and time advanced then is lost
  // on it. So each try advances by the full 1500 ms again until the event is there.
  await vi.waitFor(() => {
    vi.advanceTimersByTime(1500)
    expect(listEvents(emit, 'WalletUpdate')).toEqual([['WalletUpdate']])
  }, 10_000)
  await removal
  expect(await listWalletIds()).toEqual(['hd-2'])
  expect((await localDb.getAllCredentials()).map(({ id }) => id)).toEqual(['hd-2'])
  expect(disconnect).toHaveBeenCalledWith({ walletId: 'hd-1' })
  // The hash has to be read before the wallet is deleted; a text here shows that it was.
  expect(removeBackup).toHaveBeenCalledWith({ walletId: 'hd-1', hash: expect.any(String) })
})

it('renames and moves wallets', async () => {
  const { serviceAccount, backgroundApi, emit } = await setUp()
  for (const text of [phrase, otherPhrase])
    await serviceAccount.createHDWallet({ mnemonic: await encode(text) })
  emit.mockClear()
  const rename = (name: string) =>
    serviceAccount.setWalletNameAndAvatar({ walletId: 'hd-1', name, shouldCheckDuplicate: true })
  // The second wallet got this name by default, so the rename must be refused before anything is
  // written or emitted.
  await expect(rename('Wallet 2')).rejects.toThrow(RenameDuplicateNameError)
  expect(await rename('Savings')).toMatchObject({ name: 'Savings' })
  await rename('Savings')
  // Three renames, two events: the refused one throws before its event, while the one to the same
  // name still emits.
  expect(listEvents(emit, 'WalletUpdate')).toEqual([['WalletUpdate'], ['WalletUpdate']])
  const history = await backgroundApi.simpleDb.changeHistory.getChangeHistory({
    entityType: EChangeHistoryEntityType.Wallet,
    contentType: EChangeHistoryContentType.Name,
    entityId: 'hd-1',
  })
  // An array also has to match in length, so the repeated rename added no second entry.
  expect(history).toMatchObject([{ oldValue: 'Wallet 1', value: 'Savings' }])

  const getOrder = async () => (await serviceAccount.getWallet({ walletId: 'hd-2' })).walletOrder
  await serviceAccount.insertWalletOrder({ targetWalletId: 'hd-2', endWalletId: 'hd-1' })
  // With hd-1 only as its end the wallet lands at 0.5, and with hd-1 only as its start at 1.5, so
  // the two calls put it on either side of hd-1.
  expect(await getOrder()).toBe(0.5)
  await serviceAccount.insertWalletOrder({ targetWalletId: 'hd-2', startWalletId: 'hd-1' })
  expect(await getOrder()).toBe(1.5)
})

it.each([
  ['backed up', true, false],
  ['not backed up', undefined, true],
])('takes the answer of the screens for a wallet that is %s', async (_, data, isNotBackedUp) => {
  const { serviceAccount, backgroundApi } = await setUp()
  const { servicePromise } = backgroundApi
  // Plays the screen: it takes the promise id from the event and settles that promise. Data
  // resolves it, which means backed up; a rejection is taken as not backed up.
  const answer = ({ promiseId: id }: { promiseId: number }) =>
    data ? servicePromise.resolveCallback({ id, data }) : servicePromise.rejectCallback({ id })
  appEventBus.on(EAppEventBusNames.CheckWalletBackupStatus, answer)
  expect(await serviceAccount.checkIsWalletNotBackedUp({ walletId: 'hd-1' })).toBe(isNotBackedUp)
  // The bus outlives the test, and a listener left on it would answer in the next case too.
  appEventBus.off(EAppEventBusNames.CheckWalletBackupStatus, answer)
})
