/*
 * Plays whole backups through on a test drive, first with complete phones that share one account,
 * then with bare providers whose drive client is altered to list late or to hide files. The drive
 * client and the atoms belong to the whole module, so the hooks start a new host and sign in the
 * first account before each test, and reset the atoms afterwards. The tests count on an empty
 * drive at their start, as several compare the exact list of backups or the number of files.
 */
import { createDecipheriv, pbkdf2Sync } from 'node:crypto'
import { afterAll, afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import { runMembers } from '@background/testing/runMembers'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import {
  cloudBackupPersistAtom,
  passwordAtom,
  passwordPersistAtom,
  vudadTransferAtom,
} from '@background/states/atoms'
import { platform } from '@platform/index'
import { encodeSensitiveTextAsync } from '@secret/index'
import {
  CloudDriveRefused,
  CloudDriveUnreachable,
  IncorrectPassword,
  VudadTransferImportCancelledError,
} from '@shared/errors'
import { wait } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { CloudBackupPayload } from '@shared/types/cloudBackup'
import { ServiceCustomRpc } from '../../network/ServiceCustomRpc'
import type { DriveClient } from '../drive/createDriveClient'
import { driveClient } from '../drive/driveClient'
import { backupPauses } from './backup'
import { buildBackupFileName } from './createManifestStore'
import { GoogleDriveBackupProvider } from './GoogleDriveBackupProvider'

const { eth } = presetNetworksMap
/**
 * Eleven times `test` and then `junk` make a valid phrase of twelve words.
 */
const phrase = `${'test '.repeat(11)}junk`
const backupPassword = 'one for the drive'
const encode = (text: string) => encodeSensitiveTextAsync({ text })

/**
 * `account` is a position in the drive's list of test accounts. Signing out first makes sure the
 * account really changes, and the choice is answered here without a dialog.
 */
const signIn = async (account: number) => {
  await platform.cloudDrive.signOut()
  await platform.cloudDrive.signIn({ chooseTestAccount: async (accounts) => accounts[account] })
}

let host: Awaited<ReturnType<typeof runMembers>>
beforeAll(() => {
  // `checkBackup` reads this value at the moment it waits, so setting it here spares the tests two
  // seconds for each backup.
  backupPauses.beforeListing = 0
})
beforeEach(async () => {
  host = await runMembers()
  // With no networks from the server, the tests depend only on the presets.
  vi.spyOn(ServiceCustomRpc.prototype, 'fetchNetworkFromServer').mockResolvedValue([])
  await signIn(0)
})
afterEach(async () => {
  vi.restoreAllMocks()
  await host.stop()
  // Without these resets the next test's phone would start with the passcode and settings of this
  // one.
  await passwordAtom.set(JOTAI_RESET)
  await passwordPersistAtom.set(JOTAI_RESET)
  await vudadTransferAtom.set(JOTAI_RESET)
  await cloudBackupPersistAtom.set(JOTAI_RESET)
})
afterAll(() => {
  backupPauses.beforeListing = 2000
})

/**
 * Each call gives a phone its own background and passcode. The drive and the atoms are shared by
 * all of them.
 */
async function createPhone(passcode: string) {
  const { backgroundApi } = createTestBackground()
  const password = await encode(passcode)
  await backgroundApi.localDb.setPassword({ password })
  // Cached, so that decrypting the credentials for a backup needs no prompt.
  await backgroundApi.servicePassword.setCachedPassword({ password })
  const { serviceCloudBackupV2: service, serviceVudadTransfer } = backgroundApi
  const backUp = async () =>
    service.backup({
      password: backupPassword,
      data: await serviceVudadTransfer.buildTransferData({ isForCloudBackup: true }),
    })
  const list = async () => (await service.getAllBackups()).items.map(({ recordID }) => recordID)
  return { ...backgroundApi, backgroundApi, service, backUp, list }
}

/**
 * Two accounts of a phrase, one imported key and one watched address: four accounts in three
 * wallets, the totals that the first test expects. Two of the wallets hold a secret.
 */
async function createFullPhone() {
  const phone = await createPhone('a first passcode')
  const { serviceAccount } = phone.backgroundApi
  await serviceAccount.createHDWallet({ mnemonic: await encode(phrase), name: 'Savings' })
  const accounts = { walletId: 'hd-1', networkId: eth.id, deriveType: 'default', indexes: [0, 1] }
  await serviceAccount.addHDOrHWAccountsFn(accounts)
  // 32 bytes of `01`, written as 64 hex digits, serve as the private key.
  await serviceAccount.addImportedAccount({ input: await encode('01'.repeat(32)), networkId: eth.id })
  const input = '0x9858effd232b4033e47d90003d41ec34ecaeda94'
  await serviceAccount.addWatchingAccount({ networkId: eth.id, input, name: 'Grandma' })
  return phone
}

/** As anybody can who has the three parts of the password. */
function openByHand({ privateDataEncrypted }: CloudBackupPayload, password: string) {
  // The stored bytes are 32 of salt, 16 of initialization vector and then the ciphertext. Reading
  // them with Node's own crypto pins this format, so a change to the app's encryption that left
  // old backups unreadable would fail here.
  const bytes = Buffer.from(privateDataEncrypted, 'base64')
  const key = pbkdf2Sync(password, bytes.subarray(0, 32), 600_000, 32, 'sha256')
  const cipher = createDecipheriv('aes-256-cbc', key, bytes.subarray(32, 48))
  return JSON.parse(Buffer.concat([cipher.update(bytes.subarray(48)), cipher.final()]).toString('utf8'))
}

it('brings the wallets to another phone, and opens with one account and one password', async () => {
  const phone = await createFullPhone()
  await phone.service.setBackupPassword({ password: backupPassword })
  const { recordID } = await phone.backUp()
  // The mark is set as the last step of a backup, after the file has been checked.
  expect((await phone.localDb.getWallet({ walletId: 'hd-1' })).backuped).toBe(true)
  const other = await createPhone('a second passcode')
  // This phone never set the password; the proof comes from the manifest on the drive.
  expect(await other.service.verifyBackupPassword({ password: backupPassword })).toBe(true)
  await expect(other.service.verifyBackupPassword({ password: 'wrong one' })).rejects.toThrow(
    IncorrectPassword,
  )
  expect(await other.service.getAllBackups()).toMatchObject({
    total: 1,
    items: [{ recordID, totalWalletsCount: 3, totalAccountsCount: 4 }],
  })

  const { payload } = (await other.service.download({ recordId: recordID })) ?? expect.fail()
  const { privateDataEncrypted: _encrypted, ...readable } = payload
  // Whatever lies outside the encrypted part can be read on the drive, so it must show no extended
  // key, address or name.
  expect(JSON.stringify(readable)).not.toMatch(/xpub|0x|Savings|Grandma/)
  // Built the way `buildFullBackupPassword` does it: the id of the first test account, the typed
  // password and the constant.
  const fullPassword = `100000000000000000001:${backupPassword}:C0F8B3D1-26A4-4E9C-8B71-0D3F9A5E62C7`
  const secrets = openByHand(payload, fullPassword)
  // `credentials` is empty because the secrets travel in `decryptedCredentials`, free of the first
  // phone's passcode, which the second phone doesn't have.
  expect(secrets).toMatchObject({ credentials: {}, wallets: { 'hd-1': { name: 'Savings' } } })
  expect(Object.keys(secrets.decryptedCredentials)).toHaveLength(2)

  // Older apps have dropped such letters unseen.
  const withLostLetters = { password: `пароль${backupPassword}`, payload }
  // The backup was made with the plain password. The one typed here has six Cyrillic letters in
  // front and must open it all the same.
  expect(await other.service.restorePreparePrivateData(withLostLetters)).toEqual(secrets)
  const wrongPassword = other.service.restorePreparePrivateData({ password: 'wrong one', payload })
  await expect(wrongPassword).rejects.toThrow(IncorrectPassword)
  const { privateDataEncrypted: whole } = payload
  // Letter 500 of base64 falls in byte 375, well behind the 48 bytes of salt and vector. In CBC
  // mode a change there spoils its own block and the next, while the beginning still decrypts,
  // which is how damage is told from a wrong password. Choosing between `A` and `B` makes sure
  // that the letter really changes.
  const oneLetterOff = `${whole.slice(0, 500)}${whole[500] === 'A' ? 'B' : 'A'}${whole.slice(501)}`
  // The first has a letter that base64 doesn't know, and the second decodes to three bytes, too
  // few even for the salt.
  for (const privateDataEncrypted of [`ä${whole}`, 'AAAA', oneLetterOff]) {
    const damaged = { password: backupPassword, payload: { ...payload, privateDataEncrypted } }
    const key = ETranslations.backup_damaged
    await expect(other.service.restorePreparePrivateData(damaged)).rejects.toMatchObject({ key })
  }
  // The second account has another id and so another full password, though the typed one is right.
  // Its drive is empty as well.
  await signIn(1)
  const wrongAccount = other.service.restorePreparePrivateData({ password: backupPassword, payload })
  await expect(wrongAccount).rejects.toThrow(IncorrectPassword)
  expect(await other.list()).toEqual([])

  await signIn(0)
  // The user closes the dialog while the backup is still being opened.
  const unwanted = other.service.restore({ password: backupPassword, payload })
  await other.serviceVudadTransfer.resetImportProgress()
  await expect(unwanted).rejects.toThrow(VudadTransferImportCancelledError)
  // The same backup goes through now, so a cancelled import leaves nothing behind that blocks the
  // next.
  expect(await other.service.restore({ password: backupPassword, payload })).toMatchObject({
    success: true,
    errorsInfo: [],
  })
  const addressesOf = async ({ localDb }: typeof phone) =>
    (await localDb.getAllAccounts()).accounts.map(({ address }) => address).filter(Boolean)
  // The other phone may hold further accounts and in another order; it must just lack none.
  expect(await addressesOf(other)).toEqual(expect.arrayContaining(await addressesOf(phone)))
})

it('calls nothing saved that isn’t, and keeps the earlier backups', async () => {
  const phone = await createFullPhone()
  const earlier = await phone.backUp()
  // Taken before the spy is set, so that the replacement can still call the real download.
  const { downloadFile } = driveClient
  const changed = vi.spyOn(driveClient, 'downloadFile').mockImplementation(async (options) => {
    const file = await downloadFile(options)
    // The altered file is still a complete backup with all its parts, so nothing but the
    // comparison of the text can notice.
    return file && { content: file.content.replace('"isWatchingOnly":false', '"isWatchingOnly":true') }
  })
  await expect(phone.backUp()).rejects.toThrow('content mismatch')
  changed.mockRestore()
  // The removal runs on after `backUp` has rejected, hence the waiting. The two files left are the
  // earlier backup and the manifest.
  await vi.waitFor(async () => expect((await driveClient.listFiles()).files).toHaveLength(2))
  expect(await phone.list()).toEqual([earlier.recordID])

  const { uploadFile } = driveClient
  const gone = vi.spyOn(driveClient, 'uploadFile').mockImplementation(async (options) => {
    const uploaded = await uploadFile(options)
    // The connection breaks right after the upload, so the file is on the drive but can neither be
    // entered in the manifest nor deleted.
    host.setOffline(true)
    return uploaded
  })
  await expect(phone.backUp()).rejects.toThrow(CloudDriveUnreachable)
  // Without a connection the list must fail; an empty one would look as if the backups were lost.
  await expect(phone.list()).rejects.toThrow(CloudDriveUnreachable)
  host.setOffline(false)
  gone.mockRestore()
  // Back online, this look first deletes the file left over from the broken backup, which would
  // otherwise be listed too.
  expect(await phone.list()).toEqual([earlier.recordID])

  const refused = vi.spyOn(driveClient, 'deleteFile').mockRejectedValue(new CloudDriveRefused())
  const remove = () => phone.service.deleteSilently({ recordId: earlier.recordID })
  await expect(remove()).rejects.toThrow(CloudDriveRefused)
  // The refused deletion threw before the manifest was changed, so the entry is still there.
  expect(await phone.list()).toEqual([earlier.recordID])
  refused.mockRestore()
  await remove()
  expect(await phone.list()).toEqual([])
})

it('sends no automatic backups to the next account', async () => {
  const { service } = await createPhone('a first passcode')
  const isEnabled = async () => (await cloudBackupPersistAtom.get()).isEnabled
  await cloudBackupPersistAtom.set((state) => ({ ...state, isEnabled: true }))
  const signInThere = vi.spyOn(platform.cloudDrive, 'signIn').mockResolvedValue(true)
  await service.loginCloudIfNeed()
  // Somebody is signed in already, so this login returns early and leaves the setting alone.
  expect(await isEnabled()).toBe(true)
  await service.logoutCloud()
  await Promise.all([service.loginCloudIfNeed(), service.loginCloudIfNeed()])
  // The first login asked for no sign-in, and the two at once share a single one, which makes one
  // call in all.
  expect(signInThere).toHaveBeenCalledOnce()
  expect(await isEnabled()).toBe(false)
})

/**
 * The provider never opens the private part, so a single byte will do.
 */
const payload: CloudBackupPayload = {
  privateDataEncrypted: 'AA==',
  publicData: { walletDetails: {}, dataTime: 1, totalWalletsCount: 1, totalAccountsCount: 1 },
  isWatchingOnly: false,
}
const legacyBackups = {
  touchLegacyMetaDataFile: async () => undefined,
  getGoogleDriveMetadataFileObject: async () => undefined,
}

it.each(['listed at once', 'listed late'])(
  'has the backups of phones that write at once, %s',
  async (mode) => {
    // The drive clients below read this on each call, so changing it later reaches all the phones
    // at once.
    let isLate = mode === 'listed late'
    const createProvider = () => {
      const drive: DriveClient = {
        ...driveClient,
        // Files are stored but missing from the listing, as on a drive whose listing lags behind
        // its uploads.
        listFiles: async () => {
          const listed = await driveClient.listFiles()
          return isLate ? { ...listed, files: [] } : listed
        },
      }
      return { provider: new GoogleDriveBackupProvider({ drive, legacyBackups }) }
    }
    const phones = Array.from({ length: 3 }, createProvider)
    // Sorted, because the order of backups made at the same moment isn't fixed.
    const idsOf = async ({ provider }: (typeof phones)[number]) =>
      (await provider.getManifest()).items.map(({ recordID }) => recordID).toSorted()

    await phones[0].provider.setBackupPassword({ password: backupPassword })
    // All three upload and change the manifest at once, each provider knowing nothing of the
    // others.
    const made = await Promise.all(phones.map(({ provider }) => provider.backupData(payload)))
    const ids = made.map(({ recordID }) => recordID)
    // Even while the listing is empty, a phone must find the backup it has just made.
    for (const [index, phone] of phones.entries()) expect(await idsOf(phone)).toContain(ids[index])
    isLate = false
    // Once the listing has caught up, no phone's entry may have been lost to another's manifest.
    for (const phone of phones) expect(await idsOf(phone)).toEqual(ids.toSorted())

    await phones[1].provider.deleteBackup({ recordId: ids[0] })
    // The deleted backup belongs to another phone than the one that deletes it, and no phone may
    // bring it back from what it remembers.
    for (const phone of phones) expect(await idsOf(phone)).toEqual(ids.slice(1).toSorted())
    expect(await phones[2].provider.verifyBackupPassword({ password: backupPassword })).toBe(true)
    // Two backups and one manifest: those written at the same time have become one.
    expect((await driveClient.listFiles()).files).toHaveLength(3)
  },
)

it('writes no manifest that lies in the bin', async () => {
  const trashed: string[] = []
  const drive: DriveClient = {
    ...driveClient,
    // A file in the bin is left out of the listing, and `hasFile` denies it, while the real drive
    // client still has it.
    listFiles: async () => {
      const { files, time } = await driveClient.listFiles()
      return { files: files.filter(({ id }) => !trashed.includes(id)), time }
    },
    hasFile: async ({ fileId }) => !trashed.includes(fileId) && driveClient.hasFile({ fileId }),
  }
  const phone = new GoogleDriveBackupProvider({ drive, legacyBackups })
  // The id returned for a password is that of the manifest file, so this bins the manifest the
  // phone has just written and still remembers.
  trashed.push((await phone.setBackupPassword({ password: backupPassword })).recordID)
  const { recordID } = await phone.backupData(payload)
  const other = new GoogleDriveBackupProvider({ drive, legacyBackups })
  // A new provider remembers nothing and must find everything on the drive. The entry and the
  // password proof are there only if the phone wrote a new manifest and carried the proof over.
  expect((await other.getManifest()).items).toMatchObject([{ recordID }])
  expect(await other.verifyBackupPassword({ password: backupPassword })).toBe(true)
})

it('lists a backup that has lost its time, so that it can be deleted', async () => {
  const provider = new GoogleDriveBackupProvider({ drive: driveClient, legacyBackups })
  const { recordID } = await provider.backupData(payload)
  // `JSON.stringify` leaves out a key whose value is undefined, so the stored file has no
  // `dataTime` at all.
  const content = JSON.stringify({ ...payload, publicData: { ...payload.publicData, dataTime: undefined } })
  const { fileId } = await driveClient.uploadFile({ fileName: buildBackupFileName('invalid'), content })
  // The second file was uploaded without an entry and is listed even so, after the one that has a
  // time.
  expect((await provider.getManifest()).items.map((item) => item.recordID)).toEqual([recordID, fileId])
})

it('shows the newest first though the phone’s clock was years off', async () => {
  const provider = new GoogleDriveBackupProvider({ drive: driveClient, legacyBackups })
  const ids: string[] = []
  // The backup made first claims 2050 and the later one 2001. Sorted by these times the older
  // would lead, whereas `unshift` puts the later one first in the expected list.
  const years = [2050, 2001]
  for (const year of years) {
    const publicData = { walletDetails: {}, totalWalletsCount: 1, totalAccountsCount: 1 }
    const dataTime = Date.UTC(year)
    ids.unshift((await provider.backupData({ ...payload, publicData: { ...publicData, dataTime } })).recordID)
    // Keeps the two uploads a few milliseconds apart, so that their order can be told by time.
    await wait(5)
  }
  const { items } = await provider.getManifest()
  expect(items.map(({ recordID }) => recordID)).toEqual(ids)
  // The listed time must be close to now, so it can't be the one in the payload. A missing time
  // becomes 0 and fails as well.
  for (const { dataTime = 0 } of items) expect(Math.abs(Date.now() - dataTime)).toBeLessThan(60_000)
})

it('refuses a file whose readable part is not what it should be', async () => {
  const provider = new GoogleDriveBackupProvider({ drive: driveClient, legacyBackups })
  // Both start from a payload that is otherwise accepted and put an object where plain text or a
  // number belongs, so the null below is due to that one field.
  for (const change of [{ appVersion: {} }, { publicData: { ...payload.publicData, dataTime: {} } }]) {
    const content = JSON.stringify({ ...payload, ...change })
    const { fileId: recordId } = await driveClient.uploadFile({ fileName: 'any', content })
    expect(await provider.downloadData({ recordId })).toBeNull()
  }
})
