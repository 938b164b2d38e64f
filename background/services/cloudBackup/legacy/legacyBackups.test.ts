/*
 * Runs the backup service against a drive in memory, from backing up and listing to restoring,
 * deleting and pruning. A test makes one drive with `createDrive` and one or more phones with
 * `createPhone`; phones on the same drive share its files, while each has a background of its own.
 * The state atoms belong to the module, so phones in a test share them and `afterEach` resets
 * them. A new file is missing from the drive's lists until `catchUp` is called, which is why it
 * stands between a backup and the moment when another phone looks for it. Tests about time fake
 * the clock and move it by hand.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import {
  cloudBackupPersistAtom,
  passwordAtom,
  passwordPersistAtom,
  settingsPersistAtom,
  vudadTransferAtom,
} from '@background/states/atoms'
import { decryptRevealableSeed, encodeSensitiveTextAsync } from '@secret/index'
import { EPasswordMode, EReasonForNeedPassword } from '@shared/enums/password'
import { ERestoreResult } from '@shared/enums/restoreResult'
import { CloudDriveRefused } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { generateUUID } from '@shared/helpers/generateUUID'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { ServiceCustomRpc } from '../../network/ServiceCustomRpc'
import type { DriveClient, DriveStatus } from '../drive/createDriveClient'
import { ServiceCloudBackup } from './ServiceCloudBackup'

const { btc, eth } = presetNetworksMap
/**
 * Eleven times "test" and one "junk" make twelve words, a well-known phrase for tests whose
 * checksum is valid.
 */
const phrase = `${'test '.repeat(11)}junk`
const watchedAddress = '0x9858effd232b4033e47d90003d41ec34ecaeda94'
const recipient = '0x7e5f4552091a69125d5dfcb7b8c2659029395bdf'
const encode = (text: string) => encodeSensitiveTextAsync({ text })

beforeEach(async () => {
  // An empty answer keeps the tests independent of a server.
  vi.spyOn(ServiceCustomRpc.prototype, 'fetchNetworkFromServer').mockResolvedValue([])
  // Turned on beforehand, since `backupNow` fails with "Cloud backup is off" otherwise.
  await cloudBackupPersistAtom.set((state) => ({ ...state, isEnabled: true }))
})
afterEach(async () => {
  // Faked clocks and spies would reach into the next test if they weren't put back here.
  vi.useRealTimers()
  vi.restoreAllMocks()
  for (const atom of [
    cloudBackupPersistAtom,
    passwordAtom,
    passwordPersistAtom,
    settingsPersistAtom,
    vudadTransferAtom,
  ]) {
    await atom.set(JOTAI_RESET)
  }
})

/** One user's drive, which lists new files late and fails as the test says. */
function createDrive() {
  // Keyed by id and not by name, so that two files can bear the same name, as when two phones each
  // make a `metadata.json`.
  const files = new Map<string, { name: string; content: string; isListed: boolean; modifiedTime: string }>()
  const state = {
    status: 'ready' as DriveStatus,
    // Returning true gives a general error that names the call. A test that needs a special error
    // throws it from here instead.
    fail: (_call: string, _name?: string): boolean => false,
    /** How far the phone's clock is ahead of the drive's, in milliseconds. */
    phoneIsAhead: 0,
  }
  // The phone's clock is `Date.now()`, and the drive's is worked out from it. With the phone 1000
  // days ahead, the drive still stamps its files with the right day.
  const getTime = () => Date.now() - state.phoneIsAhead
  const ask = (call: string, name?: string) => {
    if (state.fail(call, name)) throw new Error(`${call} failed`)
  }
  // `flatMap` drops the empty arrays and keeps the objects, so it filters and maps in one go.
  const list = (fileName?: string) =>
    [...files].flatMap(([id, { name, isListed, modifiedTime }]) =>
      isListed && (fileName === undefined || name === fileName) ? { id, name, modifiedTime } : [],
    )
  const client: DriveClient = {
    getStatus: async () => state.status,
    isAvailable: async () => state.status === 'ready',
    getUserInfo: async () => ({ user: { id: 'ada', email: 'ada@example.com' } }),
    uploadFile: async ({ fileName: name, content, fileId = generateUUID() }) => {
      ask('upload', name)
      const modifiedTime = new Date(getTime()).toISOString()
      // The order of the spreads matters. A new file starts unlisted; one that is replaced keeps
      // the `isListed` it had, because the old record comes after the default. Name, content and
      // time come last and win over the old ones.
      files.set(fileId, { isListed: false, ...files.get(fileId), name, content, modifiedTime })
      return { fileId }
    },
    // Searches the list, so it misses a file that hasn't been listed yet, whereas the calls that
    // take an id find it at once.
    getFileObject: async ({ fileName }) => list(fileName)[0],
    listFiles: async ({ fileName } = {}) => {
      ask('list')
      return { files: list(fileName), time: getTime() }
    },
    hasFile: async ({ fileId }) => files.has(fileId),
    // An unknown id gives an empty string, whose parsed date is NaN, and `||` turns that into
    // undefined.
    getFileTime: async ({ fileId }) => Date.parse(files.get(fileId)?.modifiedTime ?? '') || undefined,
    downloadFile: async ({ fileId }) => {
      ask('download', files.get(fileId)?.name)
      return files.get(fileId)
    },
    deleteFile: async ({ fileId }) => {
      ask('delete', files.get(fileId)?.name)
      files.delete(fileId)
    },
    signOut: async () => void (state.status = 'signedOut'),
  }
  // Lists what has been uploaded so far. Later uploads of new files need another call.
  const catchUp = () => files.forEach((file) => (file.isListed = true))
  return { client, files, state, catchUp }
}

type Drive = ReturnType<typeof createDrive>

/**
 * Phones get the same passcode unless a test passes another one. That decides whether a phone can
 * open a backup of another one with its own passcode.
 */
async function createPhone({ client: drive }: Drive, passcode = 'a first passcode') {
  const { backgroundApi } = createTestBackground()
  // Defined on the background itself, so that its other services meet the service with the drive
  // in memory. The second service reports no backups and confirms a deletion without asking.
  Object.defineProperties(backgroundApi, {
    serviceCloudBackup: { value: new ServiceCloudBackup({ backgroundApi, drive }) },
    serviceCloudBackupV2: {
      value: {
        androidGetManifest: async () => ({ items: [], total: 0 }),
        confirmDeletion: async () => undefined,
      },
    },
  })
  const password = await encode(passcode)
  // The passcode has to be set in the database before it is cached, and cached before the session
  // opens, so that later steps find it without a prompt.
  await backgroundApi.localDb.setPassword({ password })
  const { servicePassword } = backgroundApi
  await servicePassword.setCachedPassword({ password })
  // As the pages do before they add wallets: from here on it counts as entered.
  servicePassword.openPasswordSecuritySession()
  await servicePassword.isAlwaysReenterPassword(EReasonForNeedPassword.CreateOrRemoveWallet)
  return backgroundApi
}
type Phone = Awaited<ReturnType<typeof createPhone>>

const watch = ({ serviceAccount }: Phone) =>
  serviceAccount.addWatchingAccount({ networkId: eth.id, input: watchedAddress, name: 'Grandma' })

/**
 * A snapshot for comparing two phones. Accounts are sorted by id because a restore may add them in
 * another order, and a missing `isAllowListed` reads as false, so that both spellings of "not
 * allowed" compare equal.
 */
async function list({ localDb, serviceAddressBook, serviceDiscovery }: Phone) {
  const { wallets } = await localDb.getAllWallets()
  const { accounts } = await localDb.getAllAccounts()
  return {
    wallets: wallets.map(({ name, hash, backuped }) => [name, hash, backuped]),
    accounts: accounts
      .map(({ id, name, address }) => ({ id, name, address }))
      .toSorted((a, b) => (a.id < b.id ? -1 : 1)),
    contacts: (await serviceAddressBook.getItems()).map(({ name, address, isAllowListed = false }) => [
      name,
      address,
      isAllowListed,
    ]),
    bookmarks: (await serviceDiscovery.getBrowserBookmarks()).map(({ url, title }) => [url, title]),
  }
}

it('brings everything to another phone, and shows outsiders nothing of it', async () => {
  const drive = createDrive()
  const old = await createPhone(drive)
  const { serviceAccount, serviceAddressBook, serviceDiscovery } = old
  await serviceAccount.createHDWallet({ mnemonic: await encode(phrase), name: 'Savings' })
  // Two networks with two indexes each make four HD accounts, but the entry below counts indexes:
  // 2, plus one imported and one watched account, is the expected 4.
  for (const { id: networkId, deriveType } of [
    { ...eth, deriveType: 'default' },
    { ...btc, deriveType: 'BIP86' },
  ]) {
    await serviceAccount.addHDOrHWAccountsFn({ walletId: 'hd-1', networkId, deriveType, indexes: [0, 1] })
  }
  // 32 bytes of 01, written as 64 hex digits, are a valid private key.
  await serviceAccount.addImportedAccount({
    input: await encode('01'.repeat(32)),
    networkId: eth.id,
    name: 'Old key',
  })
  await watch(old)
  const password = old.servicePassword.getCachedPassword() ?? ''
  await serviceAddressBook.bulkSetItemsWithUniq(
    [{ id: 'a', name: 'Landlord', address: recipient, networkId: eth.id, isAllowListed: true }],
    password,
  )
  await serviceDiscovery.setBrowserBookmarks({ bookmarks: [{ url: 'https://a.example', title: 'A site' }] })
  const before = await list(old)

  await old.serviceCloudBackup.backupNow()
  // The phone finds its own backup before the drive lists it.
  const [entry] = await old.serviceCloudBackup.getMetaDataFromCloud()
  expect(entry).toMatchObject({ isManualBackup: true, walletCount: 1, accountCount: 4 })
  // Lower case on both sides, since an address may be written with capitals in one place and
  // without them in another.
  const stored = JSON.stringify([...drive.files.values()]).toLowerCase()
  const revealing = before.accounts.flatMap(({ id, name, address }) => [id, name, address])
  for (const text of [...revealing, recipient, 'landlord', 'a.example']) {
    // An account may have no address yet, and an empty string is contained in any text, so it has
    // to be skipped. Ids that start with the wallet's `hd-1` are let through.
    if (text && !text.startsWith('hd-1')) expect(stored).not.toContain(text.toLowerCase())
  }

  drive.catchUp()
  const phone = await createPhone(drive, 'a second passcode')
  const { serviceCloudBackup: service } = phone
  const filename = entry?.filename ?? ''
  // Without `remotePassword` the phone tries its own passcode, which differs from the one of the
  // backup. That must come back as a result and not as an exception.
  const wrong = { result: ERestoreResult.WRONG_PASSWORD, errorsInfo: [] }
  expect(await service.restoreBackup({ filename })).toEqual(wrong)
  const restore = { filename, remotePassword: await encode('a first passcode') }
  expect(await service.restoreBackup(restore)).toEqual({ result: ERestoreResult.SUCCESS, errorsInfo: [] })
  // The restore also adds accounts for default networks, so the old accounts need only be among
  // the new ones. Everything else has to match in number and order.
  expect(await list(phone)).toMatchObject({ ...before, accounts: expect.arrayContaining(before.accounts) })
  const restored = await list(phone)
  // A new passcode lacks such letters, too.
  await service.restoreBackup({ filename, remotePassword: await encode('a first päasscode') })
  expect(await list(phone)).toEqual(restored)
})

it('brings back all that older apps have left in plain sight, but allows no recipient of theirs', async () => {
  const drive = createDrive()
  const old = await createPhone(drive)
  const savings = { mnemonic: await encode(phrase), name: 'Savings', isWalletBackedUp: true }
  await old.serviceAccount.createHDWallet(savings)
  // The usual export gives credentials encrypted under the passcode. Decrypting one yields the
  // entropy and seed from which the plain form of older apps is built.
  const { privateData } = await old.serviceVudadTransfer.buildTransferData({ isForCloudBackup: true })
  const password = old.servicePassword.getCachedPassword() ?? ''
  const { entropyWithLangPrefixed: entropy, seed } = await decryptRevealableSeed({
    rs: privateData.credentials['hd-1'] ?? '',
    password,
  })
  // Without its `accounts` the wallet looks as older apps may have left it, and `openBackup` has
  // to put an empty list in their place.
  const { accounts: _accounts, ...wallet } = privateData.wallets['hd-1'] ?? { accounts: [] }
  // Has no `contents` in its private data, so the public data are read instead. The contact is
  // marked as allowed on purpose: the restored one must not be.
  const backup = {
    backupTime: 1,
    deviceInfo: { osName: 'Android', deviceName: 'Phone' },
    appVersion: '1.0.0',
    publicData: {
      HDWallets: { 'hd-1': wallet },
      importedAccounts: {},
      watchingAccounts: {},
      contacts: {
        a: { id: 'a', name: 'Landlord', address: recipient, networkId: eth.id, isAllowListed: true },
      },
    },
    privateData: { credentials: { 'hd-1': JSON.stringify({ entropy, seed }) } },
  }
  const filename = generateUUID()
  await drive.client.uploadFile({ fileName: filename, content: JSON.stringify(backup) })
  drive.catchUp()

  // This passcode has nothing to do with the backup. The plain phrase gets encrypted under it
  // while restoring, so no other passcode is asked for.
  const phone = await createPhone(drive, 'a second passcode')
  const { serviceCloudBackup: service } = phone
  expect(await service.getBackupDetails(filename)).toMatchObject({ hasPlainPhrases: true })
  expect(await service.restoreBackup({ filename })).toMatchObject({ result: 'success' })
  const { wallets } = await list(old)
  const contacts = [['Landlord', recipient, false]]
  expect(await list(phone)).toMatchObject({ wallets, contacts })

  const credentials = privateData.credentials
  // Now the same backup with its phrase encrypted. Passing the id overwrites the file; without it,
  // a second file of that name would appear. The third phone has the passcode of the old one and
  // opens it unasked.
  await drive.client.uploadFile({
    fileName: filename,
    fileId: [...drive.files.keys()][0],
    content: JSON.stringify({ ...backup, privateData: { credentials } }),
  })
  const third = await createPhone(drive)
  await third.serviceCloudBackup.restoreBackup({ filename })
  expect(await list(third)).toMatchObject({ wallets, contacts })

  // Plain phrases need no passcode, but the keys beside them do.
  await old.serviceAccount.addImportedAccount({
    input: await encode('01'.repeat(32)),
    networkId: eth.id,
    name: 'Old key',
  })
  const { privateData: withKey } = await old.serviceVudadTransfer.buildTransferData({
    isForCloudBackup: true,
  })
  // The plain phrase is spread last and replaces the encrypted one under `hd-1`. Only the imported
  // key is then left under the first passcode.
  await drive.client.uploadFile({
    fileName: filename,
    fileId: [...drive.files.keys()][0],
    content: JSON.stringify({
      ...backup,
      publicData: { ...backup.publicData, importedAccounts: withKey.importedAccounts },
      privateData: { credentials: { ...withKey.credentials, ...backup.privateData.credentials } },
    }),
  })
  const fourth = (await createPhone(drive, 'a second passcode')).serviceCloudBackup
  // Trying its own passcode, the phone stops at the key, so that the user gets the chance to enter
  // the right one.
  expect(await fourth.restoreBackup({ filename })).toMatchObject({ result: ERestoreResult.WRONG_PASSWORD })
  // Whoever doesn't know it any more gets the phrases all the same.
  expect(
    await fourth.restoreBackup({ filename, remotePassword: await encode('a second passcode') }),
  ).toMatchObject({ result: ERestoreResult.SUCCESS, errorsInfo: [{ name: 'Old key' }] })
  const remotePassword = await encode('a first passcode')
  expect(await fourth.restoreBackup({ filename, remotePassword })).toEqual({
    result: ERestoreResult.SUCCESS,
    errorsInfo: [],
  })
})

it('lists the backups of all phones, whichever wrote last, and takes no failure for an empty list', async () => {
  const drive = createDrive()
  const [a, b] = [await createPhone(drive), await createPhone(drive)]
  // A phone with nothing on it has nothing to back up, so each gets a watched account.
  for (const phone of [a, b]) await watch(phone)
  const names = async ({ serviceCloudBackup }: Phone) =>
    (await serviceCloudBackup.getMetaDataFromCloud()).map(({ filename }) => filename)

  // Neither finds the other's list yet, and both make one.
  await Promise.all([a, b].map((phone) => phone.serviceCloudBackup.backupNow()))
  drive.catchUp()
  // In this round each phone can see the lists of both. Two backups of two phones make the four
  // expected below.
  await Promise.all([a, b].map((phone) => phone.serviceCloudBackup.backupNow()))
  drive.catchUp()
  // Both write in turn, so that one has the last word; the names must still be the same for both.
  await b.serviceCloudBackup.touchLegacyMetaDataFile()
  await a.serviceCloudBackup.touchLegacyMetaDataFile()
  const all = await names(a)
  expect([all.length, await names(b)]).toEqual([4, all])

  drive.state.fail = () => true
  // A new phone has to ask the drive, and the failure must reach the caller, as an empty list
  // would look like lost backups.
  await expect(names(await createPhone(drive))).rejects.toThrow('list failed')
  await expect(a.serviceCloudBackup.backupNow()).rejects.toThrow('upload failed')
  // Here the backup itself gets onto the drive and only the list after it fails. That has to count
  // as a failed backup too.
  drive.state.fail = (call, name) => call === 'upload' && name === 'metadata.json'
  await expect(a.serviceCloudBackup.backupNow()).rejects.toThrow('upload failed')
  drive.catchUp()
  expect(await cloudBackupPersistAtom.get()).toMatchObject({ isEnabled: true, isInProgress: false })

  const [first = '', ...others] = all
  drive.state.fail = (call) => call === 'delete'
  // If the file can't be deleted, its entry must stay, or the backup would be there unseen.
  await expect(a.serviceCloudBackup.removeBackup(first)).rejects.toThrow('delete failed')
  drive.state.fail = () => false
  expect(await names(a)).toEqual(all)
  await a.serviceCloudBackup.removeBackup(first)
  // Three backups and the two lists from the first round. The backup whose list couldn't be
  // written must have left no file behind.
  expect([await names(a), drive.files.size]).toEqual([others, 3 + 2])

  // Deleted on the drive itself.
  for (const [id, { name }] of drive.files) if (name === others[0]) drive.files.delete(id)
  expect(await names(await createPhone(drive))).toEqual(others.slice(1))
})

it('has nothing to say of an empty phone', async () => {
  const phone = await createPhone(createDrive())
  await expect(phone.serviceCloudBackup.backupNow()).rejects.toThrow('nothing to back up')
  // The flag has to be cleared on failure as well, or the app would seem to be backing up for
  // good.
  expect((await cloudBackupPersistAtom.get()).isInProgress).toBe(false)
})

it('backs up an hour after the last time, and prunes only what this phone has made', async () => {
  const drive = createDrive()
  const phone = await createPhone(drive)
  const { serviceCloudBackup: service, servicePassword } = phone
  await watch(phone)
  const prompt = vi.spyOn(servicePassword, 'promptPasswordVerify')
  // Only these are faked. Other ways of waiting stay real, so that work which relies on them can
  // finish while the clock is moved by hand.
  vi.useFakeTimers({ now: new Date('2026-03-20T12:00'), toFake: ['Date', 'setTimeout', 'clearTimeout'] })
  const count = async () => {
    drive.catchUp()
    return (await service.getMetaDataFromCloud()).length
  }
  // Moves the clock, then polls, because a backup goes on for a while after its timer has fired.
  // With an unchanged number it checks that nothing has come too early.
  const pass = async (duration: Parameters<typeof getTimeDurationMs>[0], expected: number) => {
    await vi.advanceTimersByTimeAsync(getTimeDurationMs(duration))
    await vi.waitFor(async () => expect(await count()).toBe(expected))
  }
  // Changing the instance id lets one phone pass for several. The ten minutes put the five backups
  // below at 12:00, 12:10, 12:20, 12:30 and 12:40.
  const backUpAs = async (instanceId: string) => {
    await settingsPersistAtom.set((settings) => ({ ...settings, instanceId }))
    await service.backupNow(false)
    vi.setSystemTime(Date.now() + getTimeDurationMs({ minute: 10 }))
  }
  for (const id of ['other', 'own', 'own', 'own', 'other']) await backUpAs(id)
  await settingsPersistAtom.set((settings) => ({ ...settings, instanceId: 'own' }))

  vi.setSystemTime(new Date('2026-03-20T12:50'))
  // Asking twice must make one backup. The hour runs from this phone's last one at 12:30, not from
  // the other's at 12:40: at 13:29 there are still five, at 13:31 there are six.
  service.requestAutoBackup()
  service.requestAutoBackup()
  await pass({ minute: 39 }, 5)
  await pass({ minute: 2 }, 6)

  // Two days on, the six become seven and three of the older own ones go, which leaves 2 own and 2
  // others.
  vi.setSystemTime(new Date('2026-03-22T12:00'))
  service.requestAutoBackup()
  // Of its own four, only the newest stays beside the new one.
  await pass({ seconds: 2 }, 4)
  const left = (await service.getMetaDataFromCloud()).map(({ instanceId }) => instanceId)
  expect(left.filter((id) => id === 'other')).toHaveLength(2)

  // With no passcode at hand, an automatic backup has to wait without bothering the user. It is
  // made up for by `resumeAutoBackup` once the passcode is cached again.
  servicePassword.clearCachedPassword()
  vi.setSystemTime(new Date('2026-03-22T14:00'))
  service.requestAutoBackup()
  await pass({ seconds: 2 }, 4)
  expect(prompt).not.toHaveBeenCalled()
  await servicePassword.setCachedPassword({ password: await encode('a first passcode') })
  await service.resumeAutoBackup()
  await vi.advanceTimersByTimeAsync(2000)
  await vi.waitFor(async () => expect((await cloudBackupPersistAtom.get()).isDue).toBe(false))
  // Again the one before last went.
  await pass({ seconds: 0 }, 4)

  // A manual backup may ask for the passcode. It also prunes nothing, so four become five.
  servicePassword.clearCachedPassword()
  prompt.mockResolvedValue({ password: await encode('a first passcode') })
  await service.backupNow()
  expect(await count()).toBe(5)
})

it('goes by the drive’s time while and after the phone’s clock is wrong', async () => {
  const drive = createDrive()
  const phone = await createPhone(drive)
  const { serviceCloudBackup: service } = phone
  await watch(phone)
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] })
  const count = async () => {
    drive.catchUp()
    return (await service.getMetaDataFromCloud()).length
  }
  // Backups a month apart, none of which may be pruned: the number of the month is also the number
  // of backups.
  for (const month of ['01', '02', '03', '04']) {
    vi.setSystemTime(new Date(`2026-${month}-20T12:00`))
    await service.autoCreateAndRemoveBackup()
    expect(await count()).toBe(Number(month))
  }
  // The phone believes it is 1000 days later, while the drive still says 20 May. Both the entry
  // and the backup itself have to carry the drive's date.
  drive.state.phoneIsAhead = getTimeDurationMs({ day: 1000 })
  vi.setSystemTime(new Date('2026-05-20T12:00').getTime() + drive.state.phoneIsAhead)
  await service.autoCreateAndRemoveBackup()
  expect(await count()).toBe(5)
  // The user sees which one is the newest.
  const newest = (await service.getMetaDataFromCloud()).at(-1) ?? expect.fail()
  expect(new Date(newest.backupTime).toISOString()).toMatch(/^2026-05-20/)
  expect(await service.getBackupDetails(newest.filename)).toMatchObject({ backupTime: newest.backupTime })

  // A backup that the drive has spoilt stands in for no other one.
  const { downloadFile } = drive.client
  const spoilt = vi.spyOn(drive.client, 'downloadFile').mockImplementation(async (options) => {
    const file = await downloadFile(options)
    // Without a `privateData` key the text is still JSON but no longer passes as a backup. The run
    // has to fail and leave the five in place.
    return file && { content: file.content.replace('privateData', 'private') }
  })
  await expect(service.autoCreateAndRemoveBackup()).rejects.toThrow()
  spoilt.mockRestore()
  expect(await count()).toBe(5)

  // The clock is right again, two hours after the last backup by the drive's time. The phone's own
  // wrong date from before would put off the next backup for years.
  drive.state.phoneIsAhead = 0
  vi.setSystemTime(new Date('2026-05-20T14:00'))
  service.requestAutoBackup()
  await vi.advanceTimersByTimeAsync(2000)
  await vi.waitFor(async () => expect(await count()).toBe(6))

  // The drive's own clock was ahead.
  for (const file of drive.files.values()) file.modifiedTime = '2030-05-20T12:00:00.000Z'
  vi.setSystemTime(new Date('2026-05-20T17:00'))
  service.requestAutoBackup()
  await vi.advanceTimersByTimeAsync(2000)
  await vi.waitFor(async () => expect(await count()).toBe(7))
})

it.each([
  {
    drive: 'a full drive takes no',
    message: 'Google Drive refused this: Storage full',
    spoil: ({ state }: Drive) => {
      state.fail = (call) => {
        // Other calls go on working, so the backup fails at the upload itself.
        if (call !== 'upload') return false
        throw new CloudDriveRefused({ info: { reason: 'Storage full' } })
      }
    },
  },
  {
    drive: 'the drive forgets its',
    message: expect.stringContaining('Couldn’t save the backup'),
    // Uploads succeed here, but nothing can be read back. This too has to be told as a failed
    // backup.
    spoil: ({ client }: Drive) => void vi.spyOn(client, 'downloadFile').mockResolvedValue(undefined),
  },
])('tells once an hour that $drive backups', async ({ message, spoil }) => {
  const drive = createDrive()
  const phone = await createPhone(drive)
  await watch(phone)
  spoil(drive)
  const toasts = vi.spyOn(phone.serviceApp, 'showToast')
  const check = vi.spyOn(phone.serviceCloudBackup, 'checkCloudBackupStatus')
  vi.useFakeTimers({ now: Date.now(), toFake: ['Date', 'setTimeout', 'clearTimeout'] })
  // The spy is cleared first, so that the two calls waited for belong to this change and not to
  // the one before.
  const change = async () => {
    check.mockClear()
    phone.serviceCloudBackup.requestAutoBackup()
    await vi.advanceTimersByTimeAsync(2000)
    // After the backup, and once more at the very end.
    await vi.waitFor(() => expect(check).toHaveBeenCalledTimes(2))
  }
  await change()
  await change()
  // Two failures within the hour give one message; the third, an hour later, gives the second.
  expect(toasts.mock.calls).toMatchObject([[{ method: 'error', message }]])
  vi.setSystemTime(Date.now() + getTimeDurationMs({ hour: 1 }))
  await change()
  expect(toasts).toHaveBeenCalledTimes(2)
})

it('backs up anew once the passcode has changed', async () => {
  const drive = createDrive()
  const phone = await createPhone(drive)
  await watch(phone)
  const [password, next] = [await encode('a first passcode'), await encode('another passcode')]
  // Nothing here asks for a backup: changing the passcode has to bring it about. The clock is real
  // in this test, hence the long wait.
  await phone.servicePassword.updatePassword(password, next, EPasswordMode.PASSWORD)
  await vi.waitFor(async () => {
    drive.catchUp()
    expect((await phone.serviceCloudBackup.getMetaDataFromCloud()).length).toBe(1)
  }, 10_000)
})

// The numbers are days in March. The first backup, on the 20th, is made before the loss and has to
// survive the automatic ones on the 22nd, 24th and 26th. After lost wallets the 22nd is pruned,
// after lost recipients nothing is.
it.each([
  {
    lost: 'wallets',
    lose: ({ serviceApp }: Phone) => serviceApp.acceptLostWallets(),
    kept: [20, 24, 26],
  },
  {
    lost: 'recipients',
    lose: ({ serviceAddressBook }: Phone) => serviceAddressBook.__dangerTamperVerifyHashForTest(),
    kept: [20, 22, 24, 26],
  },
])('keeps the backups of $lost that were lost', async ({ lose, kept }) => {
  const drive = createDrive()
  const phone = await createPhone(drive)
  const { serviceAddressBook, serviceCloudBackup: service, servicePassword } = phone
  vi.useFakeTimers({ now: new Date('2026-03-20T12:00'), toFake: ['Date', 'setTimeout', 'clearTimeout'] })
  await watch(phone)
  await serviceAddressBook.bulkSetItemsWithUniq(
    [{ id: 'a', name: 'Landlord', address: recipient, networkId: eth.id }],
    servicePassword.getCachedPassword() ?? '',
  )
  await service.backupNow(false)
  await lose(phone)
  for (const day of [22, 24, 26]) {
    vi.setSystemTime(new Date(`2026-03-${day}T12:00`))
    await service.autoCreateAndRemoveBackup()
    drive.catchUp()
  }
  // The dates above have no time zone and so are local, as is `getDate()`. The days therefore
  // agree wherever the test runs.
  const days = (await service.getMetaDataFromCloud()).map(({ backupTime }) => new Date(backupTime).getDate())
  expect(days).toEqual(kept)
})

it('ends automatic backups only with the sign-in, and says so', async () => {
  const drive = createDrive()
  const { serviceCloudBackup: service } = await createPhone(drive)
  const told = vi.fn()
  appEventBus.on(EAppEventBusNames.ShowToast, told)
  // The calls fail, but the drive still reports `ready`. Such trouble may pass and must not turn
  // backups off.
  drive.state.fail = () => true
  expect(await service.checkCloudBackupStatus()).toBe(true)
  await expect(service.backupNow()).rejects.toThrow()
  expect((await cloudBackupPersistAtom.get()).isEnabled).toBe(true)
  // The one after turning them on failed, or ended with the app: the next unlock makes it.
  await service.setCloudBackupEnabled({ isEnabled: true })
  await expect(service.backupNow()).rejects.toThrow()
  expect((await cloudBackupPersistAtom.get()).isDue).toBe(true)
  drive.state.status = 'signedOut'
  await expect(service.backupNow()).rejects.toThrow()
  expect(await service.checkCloudBackupStatus()).toBe(true)
  // The button may still be there.
  await expect(service.backupNow()).rejects.toThrow('Cloud backup is off')
  appEventBus.off(EAppEventBusNames.ShowToast, told)
  // Three calls came after the sign-out, yet the user is told just once.
  expect([told.mock.calls.length, (await cloudBackupPersistAtom.get()).isEnabled]).toEqual([1, false])
})

it('gives no backup to a drive that was signed in to while it waited', async () => {
  const drive = createDrive()
  const phone = await createPhone(drive)
  await watch(phone)
  const { serviceCloudBackup: service, servicePassword } = phone
  const { uploadFile } = drive.client
  // The promise runs its function at once, so `answer` is the real resolver before anything can
  // call it.
  let answer = () => {}
  const isAnswered = new Promise<void>((resolve) => (answer = resolve))
  // Only the first upload is held up. Later ones go straight to the drive.
  const uploading = vi.spyOn(drive.client, 'uploadFile').mockImplementationOnce(async (file) => {
    await isAnswered
    return uploadFile(file)
  })
  const first = service.backupNow()
  await vi.waitFor(() => expect(uploading).toHaveBeenCalled())
  // Spied on only after the first backup has reached its upload, so the call seen next comes from
  // the second one.
  const hasBegun = vi.spyOn(servicePassword, 'getCachedPassword')
  const second = service.backupNow(false)
  await vi.waitFor(() => expect(hasBegun).toHaveBeenCalled())

  // Signing out and in again while both wait. The check in between has to notice the sign-out, for
  // afterwards the drive says `ready` as before.
  drive.state.status = 'signedOut'
  await service.checkCloudBackupStatus()
  drive.state.status = 'ready'
  answer()
  // The first was already uploading and may finish. The second must fail instead of landing in a
  // drive that may be somebody else's.
  await first
  await expect(second).rejects.toThrow('Cloud backup is off')
})
