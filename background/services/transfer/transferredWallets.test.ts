/*
 * Moves wallets and accounts between phones simulated in one process, and checks what arrives. A
 * first phone is filled with each kind of wallet and account, its data is exported either as for a
 * direct transfer or as for a cloud backup, and a second phone with another passcode imports it.
 * The tests compare lists and signatures, repeat an import, and break it with bad items, a wrong
 * passcode, a locked app or a closed dialog. Password and progress live in atoms outside the
 * phones, so they are reset after each test.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { passwordAtom, passwordPersistAtom, vudadTransferAtom } from '@background/states/atoms'
import { vaultFactory } from '@chains/vaultFactory'
import { encodeSensitiveTextAsync, encryptStringAsync } from '@secret/index'
import { EMessageTypesEth, EMessageTypesTon } from '@shared/enums/messageTypes'
import { IncorrectPassword, PasswordPromptDialogCancel } from '@shared/errors'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { TransferData } from '@shared/types/transferData'
import { ServiceCustomRpc } from '../network/ServiceCustomRpc'

const { btc, eth, ton } = presetNetworksMap
const phrase = `${'test '.repeat(11)}junk`
const otherPhrase = `${'abandon '.repeat(11)}about`
const tonPhrase =
  'hospital stove relief fringe tongue always charge angry urge sentence again match ' +
  'nerve inquiry senior coconut label tumble carry category beauty bean road solution'
const watchedAddress = '0x9858effd232b4033e47d90003d41ec34ecaeda94'
const watchedXpub =
  'zpub6qiy8cvfjiUH3k3AKoqFoFnSbooz2XCR3BdUMauaD2E2DtwQYUD6gis17SLBw4DhJCWLpYDkSYGGFQkDr3ziv38eqYDEf5CsG8unHxXpgA1'
const encode = (text: string) => encodeSensitiveTextAsync({ text })

beforeEach(() => {
  // With an empty answer, no test depends on a network list from a server.
  vi.spyOn(ServiceCustomRpc.prototype, 'fetchNetworkFromServer').mockResolvedValue([])
})
afterEach(async () => {
  vi.restoreAllMocks()
  await passwordAtom.set(JOTAI_RESET)
  await passwordPersistAtom.set(JOTAI_RESET)
  await vudadTransferAtom.set(JOTAI_RESET)
})

/**
 * The password is both stored and cached, so that the helpers below can take it from the cache
 * without a prompt.
 */
async function createPhone(passcode: string) {
  const { backgroundApi } = createTestBackground()
  const password = await encode(passcode)
  await backgroundApi.localDb.setPassword({ password })
  await backgroundApi.servicePassword.setCachedPassword({ password })
  return backgroundApi
}
type Phone = Awaited<ReturnType<typeof createPhone>>

/**
 * The wallet id is fixed, so the wallet meant here must be the first one created on the phone.
 */
const addAccounts = (
  { serviceAccount }: Phone,
  { id: networkId }: { id: string },
  deriveType: string,
  indexes: number[],
) => serviceAccount.addHDOrHWAccountsFn({ walletId: 'hd-1', networkId, deriveType, indexes })

/** With one of each, and a wallet without accounts, as a set-up that broke off leaves it. */
async function createFullPhone() {
  // Seven accounts come of this: two on Ethereum and one on Bitcoin in the first wallet, the one
  // from a private key, the TON one and two watched ones. Later tests count on that number.
  const phone = await createPhone('a first passcode')
  const { serviceAccount } = phone
  await serviceAccount.createHDWallet({ mnemonic: await encode(phrase), name: 'Savings' })
  await addAccounts(phone, eth, 'default', [0, 1])
  // Only the second index gets a Bitcoin address, so the accounts of one wallet differ in their
  // networks.
  await addAccounts(phone, btc, 'BIP86', [1])
  await serviceAccount.setAccountName({ indexedAccountId: 'hd-1--0', name: 'Rent' })
  await serviceAccount.setAccountName({ indexedAccountId: 'hd-1--1', name: 'Holidays' })
  await serviceAccount.createHDWallet({ mnemonic: await encode(otherPhrase), name: 'Broken off' })
  // 64 hex digits, which make a private key of 32 bytes.
  const input = await encode('01'.repeat(32))
  await serviceAccount.addImportedAccount({ input, networkId: eth.id, name: 'Old key' })
  await serviceAccount.createTonImportedWallet({ mnemonic: await encode(tonPhrase) })
  const watched = { networkId: eth.id, input: watchedAddress, name: 'Grandma' }
  await serviceAccount.addWatchingAccount(watched)
  await serviceAccount.addWatchingAccount({ networkId: btc.id, deriveType: 'BIP84', input: watchedXpub })
  return phone
}

/** As it comes out of the channel. */
async function send({ serviceVudadTransfer: service }: Phone): Promise<TransferData> {
  const data = await service.buildTransferData()
  // The original credentials are kept here, as the passcode test needs one that is still
  // encrypted.
  await service.decryptTransferDataCredentials({ data, clearOriginalCredentials: false })
  // The decrypted credentials must not stay beside their encrypted form: they are taken out and go
  // along only as hex under the first phone's passcode.
  const { decryptedCredentials, ...privateData } = data.privateData
  const decryptedCredentialsHex = await encryptStringAsync({
    data: JSON.stringify(decryptedCredentials),
    dataEncoding: 'utf8',
    password: 'a first passcode',
  })
  // The round trip through JSON drops undefined values and leaves no object shared between the
  // phones, so tests can change the data without touching the sender.
  return JSON.parse(JSON.stringify({ ...data, privateData: { ...privateData, decryptedCredentialsHex } }))
}

async function importAll(
  { serviceVudadTransfer: service }: Phone,
  data: TransferData,
  password = 'a first passcode',
) {
  // The progress is set up before the import and completed after it, also when the import was
  // cancelled. If startImport throws, the completion is skipped.
  const selectedTransferData = await service.getSelectedTransferData({ data, selectedItemMap: 'ALL' })
  await service.initImportProgress({ selectedTransferData })
  const { decryptedCredentialsHex } = data.privateData
  const result = await service.startImport({ selectedTransferData, decryptedCredentialsHex, password })
  await service.completeImportProgress(result)
  return result
}

/** All that the user sees of it. */
async function list({ localDb }: Phone) {
  const [{ wallets }, { accounts }, { indexedAccounts }] = await Promise.all([
    localDb.getAllWallets(),
    localDb.getAllAccounts(),
    localDb.getAllIndexedAccounts(),
  ])
  // The hash and the ids are included so that a wallet with the right name but other contents
  // would show up as a difference.
  return {
    wallets: wallets.map(({ name, avatar, hash, accounts: ids }) => ({ name, avatar, hash, ids })),
    names: indexedAccounts.map(({ id, name }) => [id, name]),
    accounts: accounts.map(({ id, name, address, xpub }) => ({ id, name, address, xpub })),
  }
}

/** The same bytes from the same key. */
async function sign({ localDb, servicePassword }: Phone): Promise<string[]> {
  const password = servicePassword.getCachedPassword()
  const { accounts } = await localDb.getAllAccounts()
  // Watched accounts have no key to sign with, and Bitcoin is left out. Promise.all keeps the
  // order of the accounts, so the signatures of two phones can be compared one by one.
  const signers = accounts.filter(({ id, impl }) => !id.startsWith('watching') && impl !== 'btc')
  return Promise.all(
    signers.map(async ({ id: accountId, impl }) => {
      const isTon = impl === ton.impl
      const { keyring } = await vaultFactory.getVaultWithoutCache({
        accountId,
        networkId: isTon ? ton.id : eth.id,
      })
      const message = isTon
        ? {
            type: EMessageTypesTon.SIGN_DATA,
            message: 'b5ee9c7241010101000800000c000000006869e87b32e9',
            payload: { schemaCrc: 1, timestamp: 2 },
          }
        : { type: EMessageTypesEth.PERSONAL_SIGN, message: '0x41', payload: ['0x41'] }
      const [signature = ''] = await keyring.signMessage({ messages: [message], password: password ?? '' })
      return signature
    }),
  )
}

it('brings every wallet and account to the other phone once, where they sign', async () => {
  const old = await createFullPhone()
  const input = 'bc1q4qw42stdzjqs59xvlrlxr8526e3nunw7mp73te'
  await old.serviceAccount.addWatchingAccount({ networkId: btc.id, input, name: 'Club' })
  const data = await send(old)
  const expected = { list: await list(old), signatures: await sign(old) }
  // The two Ethereum accounts of the first wallet, the one from a private key and the TON one.
  // Without this count, two empty lists would pass as equal below.
  expect(expected.signatures).toHaveLength(4)

  const phone = await createPhone('a second passcode')
  expect(await importAll(phone, data)).toEqual({ success: true, errorsInfo: [] })
  expect({ list: await list(phone), signatures: await sign(phone) }).toEqual(expected)
  const accountId = expected.list.accounts.find(({ id }) => id.startsWith('imported--607'))?.id ?? ''
  const password = await encode('a second passcode')
  // The prompt answers with the second phone's password, so the phrase can only be read if the
  // import encrypted it anew for this phone.
  const prompt = vi.spyOn(phone.servicePassword, 'promptPasswordVerify').mockResolvedValue({ password })
  const { mnemonic } = await phone.serviceAccount.getTonImportedAccountMnemonic({ accountId })
  expect(await phone.servicePassword.decodeSensitiveText({ encodedText: mnemonic })).toBe(tonPhrase)
  // The import below has to run with the real prompt again.
  prompt.mockRestore()

  await phone.serviceAccount.setWalletNameAndAvatar({ walletId: 'hd-1', name: 'Mine' })
  await phone.serviceAccount.setAccountName({ indexedAccountId: 'hd-1--1', name: 'Mine' })
  await phone.serviceAccount.setAccountName({ accountId, name: 'Mine' })
  // Taken after the renaming: a second import must neither double anything nor bring back the
  // names from the first phone.
  const before = await list(phone)
  expect(await importAll(phone, data)).toEqual({ success: true, errorsInfo: [] })
  expect(await list(phone)).toEqual(before)
})

it('goes on past what fails, and names it at the end', async () => {
  const data = await send(await createFullPhone())
  const { wallets, importedAccounts, watchingAccounts } = data.privateData
  const [account, imported, watched] = [
    wallets['hd-1']?.accounts[0],
    Object.values(importedAccounts)[0],
    Object.values(watchingAccounts)[0],
  ]
  if (!account || !imported || !watched) throw new Error('Nothing was exported')
  // Before all others, so that they come after it.
  const early = { accountOrder: -1, accountOrderSaved: undefined }
  // A copy of a good wallet under an id that has no entry among the credentials sent, so its
  // phrase can't be found.
  wallets['hd-9'] = {
    ...wallets['hd-1'],
    id: 'hd-9',
    name: 'No phrase',
    walletOrder: -1,
  } as (typeof wallets)[string]
  // Here, too, the new id has no secret, while the rest is copied from an account that works.
  importedAccounts['imported--60--9'] = { ...imported, ...early, id: 'imported--60--9', name: 'No key' }
  // The address is too short to be one, so no account can come of it.
  watchingAccounts['watching--60--9'] = { ...watched, ...early, id: '9', address: '0x9', name: 'No address' }
  // This one fails alone inside a wallet that otherwise works, because its network exists nowhere.
  // Its error is expected under the names of both wallet and account.
  wallets['hd-1']?.accounts.push({
    ...account,
    id: 'x',
    name: 'Rent',
    createAtNetwork: 'gone--1',
    networks: ['gone--1'],
  })
  // An unknown EVM network must not count as a failure: these are expected on Ethereum instead.
  // The copies above were made earlier and keep their own values.
  for (const created of [account, imported, watched]) created.createAtNetwork = 'evm--987654'

  const phone = await createPhone('a second passcode')
  const { success, errorsInfo } = await importAll(phone, data)
  // The errors come in the order of the import: wallets, then accounts with a private key, then
  // watched ones. Within each kind the negative order puts the broken item first.
  expect([success, ...errorsInfo.map(({ name }) => name)]).toEqual([
    true,
    'No phrase',
    'Savings · Rent',
    'No key',
    'No address',
  ])
  const { accounts } = await phone.localDb.getAllAccounts()
  // As many as the full phone has: the four broken items add nothing and cost none of the others.
  expect(accounts).toHaveLength(7)
  expect(accounts.filter(({ createAtNetwork }) => createAtNetwork === eth.id)).toHaveLength(2)
  // The current count reaches the total in spite of the four failures, so the progress doesn't get
  // stuck below its end.
  expect(await vudadTransferAtom.get()).toMatchObject({
    importProgress: { isImporting: false, total: 14, current: 14, stats: { errorsInfo, progressCurrent: 7 } },
  })
})

it('imports nothing under a wrong passcode', async () => {
  const data = await send(await createFullPhone())
  const phone = await createPhone('a second passcode')
  const [credential] = Object.values(data.privateData.credentials)
  const check = (password: string) =>
    phone.serviceVudadTransfer.verifyCredentialCanBeDecrypted({ walletCredential: credential, password })
  // The credential was encrypted on the first phone, so the second phone's own passcode is as
  // wrong for it as an empty one.
  expect([await check('a first passcode'), await check('a second passcode'), await check('')]).toEqual([
    true,
    false,
    false,
  ])
  // The secrets are decrypted before the first wallet is made and outside the try block of
  // startImport, so the error reaches the caller and no account is left behind.
  await expect(importAll(phone, data, 'a second passcode')).rejects.toThrow(IncorrectPassword)
  expect((await phone.localDb.getAllAccounts()).accounts).toEqual([])
})

/** Once the first account is there. */
const whenBegun = () =>
  vi.waitFor(
    async () => expect((await vudadTransferAtom.get()).importProgress?.current).toBeGreaterThan(0),
    10_000,
  )

it('waits while the app is locked, and then goes on', async () => {
  const data = await send(await createFullPhone())
  const phone = await createPhone('a second passcode')
  const { servicePassword } = phone
  await passwordPersistAtom.set((state) => ({ ...state, isPasswordSet: true }))
  await servicePassword.unLockApp()
  const password = await encode('a second passcode')
  const prompt = vi.spyOn(servicePassword, 'promptPasswordVerify').mockResolvedValue({ password })
  // Not awaited yet, so that the lock can fall into the middle of the import.
  const importing = importAll(phone, data)
  await whenBegun()
  // Only the next prompt does this: it locks the app, plans the unlocking for 100 ms later and
  // fails as if the dialog had been cancelled. Prompts after it answer with the password again.
  // The import therefore has to wait and ask once more, and not take the cancelled prompt for a
  // failure.
  prompt.mockImplementationOnce(async () => {
    // As after minutes in which nobody unlocked it.
    await servicePassword.lockApp()
    setTimeout(() => void servicePassword.unLockApp(), 100)
    throw new PasswordPromptDialogCancel()
  })
  expect(await importing).toEqual({ success: true, errorsInfo: [] })
  // All seven are there, so the account that was interrupted has not been skipped.
  expect((await phone.localDb.getAllAccounts()).accounts).toHaveLength(7)
})

it('ends when the user closes its dialog', async () => {
  const data = await send(await createFullPhone())
  const phone = await createPhone('a second passcode')
  const { serviceAccount, servicePassword, serviceVudadTransfer } = phone
  const password = await encode('a second passcode')
  // Right at the beginning, too.
  vi.spyOn(servicePassword, 'promptPasswordVerify').mockImplementationOnce(async () => {
    // startImport has set its task id by the time it prompts, so this reset hits an import that is
    // under way but has made nothing yet.
    await serviceVudadTransfer.resetImportProgress()
    return { password }
  })
  expect(await importAll(phone, data)).toEqual({ success: false, errorsInfo: [] })
  expect((await phone.localDb.getAllAccounts()).accounts).toEqual([])
  // Bound before the spy takes its place, so that the mock can still create a real wallet.
  const createHDWallet = serviceAccount.createHDWallet.bind(serviceAccount)
  // The second run is cancelled later, right after its first wallet is created, and must end in
  // the same way.
  vi.spyOn(serviceAccount, 'createHDWallet').mockImplementationOnce(async (wallet) => {
    const created = await createHDWallet(wallet)
    await serviceVudadTransfer.resetImportProgress()
    return created
  })
  expect(await importAll(phone, data)).toEqual({ success: false, errorsInfo: [] })
  // importAll completes the progress even after a cancelled run, and that must not bring the
  // closed dialog's progress back.
  expect((await vudadTransferAtom.get()).importProgress).toBeUndefined()
})

async function backUp({ serviceVudadTransfer: service }: Phone): Promise<TransferData> {
  const data = await service.buildTransferData({ isForCloudBackup: true })
  // Unlike in send, the original credentials are not kept: the backup test expects their record to
  // be empty.
  await service.decryptTransferDataCredentials({ data })
  return data
}

/** Answers the ids of all accounts that are there then. */
async function restore(phone: Phone, data: TransferData): Promise<string[]> {
  const { serviceVudadTransfer: service, servicePassword } = phone
  const selectedTransferData = await service.getSelectedTransferData({ data, selectedItemMap: 'ALL' })
  const options = { selectedTransferData, isFromCloudBackupRestore: true }
  await service.initImportProgress(options)
  const password = servicePassword.getCachedPassword()
  // No encrypted credentials are passed, so startImport begins with empty secrets. The password is
  // the one of the restoring phone.
  expect(await service.startImport({ ...options, password, includingDefaultNetworks: true })).toEqual({
    success: true,
    errorsInfo: [],
  })
  const { importProgress } = await vudadTransferAtom.get()
  // The progress must end exactly at its total, also with the accounts that the default networks
  // add.
  expect(importProgress?.current).toBe(importProgress?.total)
  return (await phone.localDb.getAllAccounts()).accounts.map(({ id }) => id)
}

it('restores a cloud backup with the networks that everybody has', async () => {
  const data = await backUp(await createFullPhone())
  // The first wallet lists both its indexes. The second has no accounts, which is the case that
  // the restore below has to fill.
  expect(data.privateData).toMatchObject({
    credentials: {},
    wallets: {
      'hd-1': { backuped: true, createNetworkParams: [{ index: 0 }, { index: 1 }] },
      'hd-2': { backuped: true, accounts: [] },
    },
  })
  expect(data.publicData).toMatchObject({ totalWalletsCount: 4, totalAccountsCount: 6 })
  // Its wallet had no address yet when the backup was made.
  expect(await restore(await createPhone('a second passcode'), data)).toContain("hd-2--m/44'/60'/0'/0/0")
})

it('restores addresses of chains that the new phone doesn’t offer', async () => {
  const old = await createFullPhone()
  const { kaspa, localtest, trx } = presetNetworksMap
  for (const network of [trx, ton, kaspa]) await addAccounts(old, network, 'default', [0])
  const data = await backUp(old)
  // Earlier apps left out here what they took for made anyway.
  const wallet = data.privateData.wallets['hd-1'] ?? expect.fail()
  // The bare indexes name no custom networks, so the three networks added above can be learned
  // only from the accounts in the backup.
  wallet.createNetworkParams = [{ index: 0 }, { index: 1 }]

  const phone = await createPhone('a second passcode')
  phone.serviceCustomRpc.isLocalStart = true
  // Replaces the empty list from beforeEach with a single network, one that the backup has no
  // accounts on.
  vi.spyOn(phone.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([localtest])
  const { accounts } = await old.localDb.getAllAccounts()
  // Each account of the old phone must be there again. There may be more, as the restore also adds
  // those on the default networks.
  expect(await restore(phone, data)).toEqual(expect.arrayContaining(accounts.map(({ id }) => id)))
})
