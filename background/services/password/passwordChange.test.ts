/*
 * Checks that a change of password takes effect in the whole set of places that depend on it, or
 * in none of them. setUp fills a new background with credentials, an address book entry and a sync
 * secret under the old password, and returns expectAllUnder, which opens them with one password
 * and tries the other where that must fail. The tests then let a step fail, pause or be overtaken,
 * and call expectAllUnder with the password that should hold. The copy for finger or face is kept
 * in biometricCopy, which the mocked savePassword writes.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { EPasswordMode } from '@shared/enums/password'
import { PasswordAlreadySetFailed, WrongPassword } from '@shared/errors'
import {
  decodeSensitiveTextAsync,
  decryptImportedCredential,
  decryptRevealableSeed,
  encodeSensitiveTextAsync,
  encryptImportedCredential,
  encryptRevealableSeed,
} from '@secret/index'
import { createTestBackground } from '@background/testing/createTestBackground'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { passwordPersistAtom, vudadMasterPasswordPersistAtom } from '@background/states/atoms'
import { encryptSecurityPassword } from '../cloudSync/seal/encryptedSecurityPassword'
import { biologyAuthUtils } from './biologyAuth/biologyAuthUtils'

const { PASSCODE, PASSWORD } = EPasswordMode
const oldPassword = await encodeSensitiveTextAsync({ text: '123456' })
const newPassword = await encodeSensitiveTextAsync({ text: 'second password' })
const rs = { entropyWithLangPrefixed: '01', seed: '02' }
const credential = { privateKey: '33' }
const securityPassword = '5e'.repeat(64)
/**
 * What savePassword stored last. It outlives a test, but the setPassword in setUp overwrites it
 * before expectAllUnder reads it.
 */
let biometricCopy: string | undefined

beforeEach(async () => {
  await passwordPersistAtom.set(JOTAI_RESET)
  vi.spyOn(biologyAuthUtils, 'savePassword').mockImplementation(async (password) => {
    biometricCopy = password
  })
})
afterEach(async () => {
  vi.restoreAllMocks()
  await passwordPersistAtom.set(JOTAI_RESET)
  await vudadMasterPasswordPersistAtom.set(JOTAI_RESET)
})

async function setUp() {
  const { backgroundApi } = createTestBackground()
  const {
    localDb,
    serviceAddressBook,
    serviceMasterPassword,
    servicePassword,
    serviceV4Migration,
    simpleDb,
  } = backgroundApi
  // Has to come first: it puts the password in place that the entries below are written under, and
  // fills the cache and biometricCopy as well.
  await servicePassword.setPassword(oldPassword, PASSCODE)
  const entry = { id: 'ann', name: 'Ann', address: '0x01', networkId: 'evm--1' }
  await serviceAddressBook.bulkSetItemsWithUniq([entry], oldPassword)
  const db = await localDb.ready
  // One credential of each kind that lies under the password, since a seed and an imported key are
  // encrypted by different functions and both have to be moved.
  const records = [
    { id: 'hd-1', credential: await encryptRevealableSeed({ rs, password: oldPassword }) },
    {
      id: 'imported--60--1',
      credential: await encryptImportedCredential({ credential, password: oldPassword }),
    },
  ]
  await db.write((tx) => localDb.txAddRecords({ tx, name: 'Credential', records }))
  const member = { masterPasswordUUID: 'uuid', accountSalt: 'salt', vudadUserId: 'ada' }
  // Encrypted with the plain text of oldPassword, whereas expectSyncUnder reads it back with the
  // encoded form.
  const encryptedSecurityPasswordR1 = await encryptSecurityPassword({
    ...member,
    securityPassword,
    localPasscode: '123456',
    instanceId: await backgroundApi.serviceSetting.getInstanceId(),
  })
  await vudadMasterPasswordPersistAtom.set({ ...member, encryptedSecurityPasswordR1 })

  const expectSyncUnder = async (passcode: string) =>
    expect(await serviceMasterPassword.getSecurityPasswordR1InfoSafe({ passcode })).toEqual({
      ...member,
      securityPasswordR1: securityPassword,
    })
  // Holds after a change that went through and after one that was undone, so a test names just the
  // password and mode that should be in force.
  const expectAllUnder = async (password: string, passwordMode: EPasswordMode) => {
    await expectSyncUnder(password)
    // Whichever way the change ended, no earlier copy may remain beside the current one.
    expect((await vudadMasterPasswordPersistAtom.get()).previousEncryptedSecurityPasswordR1).toBeUndefined()
    // The password that must not work, so that a place which accepts both is noticed too.
    const other = password === oldPassword ? newPassword : oldPassword
    await localDb.verifyPassword({ password })
    await expect(localDb.verifyPassword({ password: other })).rejects.toThrow(WrongPassword)
    const hd = await localDb.getCredential('hd-1')
    expect(await decryptRevealableSeed({ rs: hd.credential, password })).toEqual(rs)
    const imported = await localDb.getCredential('imported--60--1')
    expect(await decryptImportedCredential({ credential: imported.credential, password })).toEqual(credential)
    expect(await passwordPersistAtom.get()).toMatchObject({ isPasswordSet: true, passwordMode })

    // Cleared as lockApp does it, so that the next read checks the hash instead of relying on an
    // earlier check. The wrong password goes first, before a successful check could spare it.
    serviceAddressBook.verifyHashTimestamp = undefined
    expect(await serviceAddressBook.getSafeRawItems({ password: other })).toMatchObject({ isSafe: false })
    expect(await serviceAddressBook.getSafeRawItems({ password })).toEqual({ isSafe: true, items: [entry] })
    expect(await simpleDb.addressBook.getBackupHash()).toBe('')

    const text = await decodeSensitiveTextAsync({ encodedText: password })
    // Compared by their decoded text, so that the same password in another encoding counts as
    // equal.
    for (const kept of [servicePassword.getCachedPassword(), biometricCopy]) {
      expect(await decodeSensitiveTextAsync({ encodedText: kept ?? '' })).toBe(text)
    }
  }
  return {
    db,
    localDb,
    serviceAddressBook,
    serviceMasterPassword,
    servicePassword,
    serviceV4Migration,
    expectSyncUnder,
    expectAllUnder,
  }
}
type TestSet = Awaited<ReturnType<typeof setUp>>

it('moves everything to the new password, which is remembered once it opens the credentials', async () => {
  const { localDb, servicePassword, expectSyncUnder, expectAllUnder } = await setUp()
  // Bound before the spy is set, so that the mock below can go on to the real method.
  const updatePassword = localDb.updatePassword.bind(localDb)
  // Looks at the moment just before the credentials are rewritten. If the cache or biometricCopy
  // held the new password by now, a change that was cut off here would leave them with one that
  // opens nothing.
  vi.spyOn(localDb, 'updatePassword').mockImplementationOnce(async (passwords) => {
    await expectSyncUnder(oldPassword)
    expect([servicePassword.getCachedPassword(), biometricCopy]).toEqual([oldPassword, oldPassword])
    await updatePassword(passwords)
  })
  await servicePassword.updatePassword(oldPassword, newPassword, PASSWORD)
  await expectAllUnder(newPassword, PASSWORD)
})

it('renews the copy for finger or face once it has proven wrong, as after a change that was cut off', async () => {
  const { servicePassword } = await setUp()
  // A copy that doesn't match the password in the database, which is still 123456.
  biometricCopy = await encodeSensitiveTextAsync({ text: '654321' })
  vi.spyOn(biologyAuthUtils, 'isSupportBiologyAuth').mockResolvedValue(true)
  vi.spyOn(biologyAuthUtils, 'biologyAuthenticate').mockResolvedValue({ success: true })
  // Reads the variable at each call. A fixed value would miss the copy that the typed password
  // renews, and the last unlock would fail.
  vi.spyOn(biologyAuthUtils, 'getPassword').mockImplementation(async () => biometricCopy as never)
  const unlock = { password: '', passwordMode: PASSCODE, isBiologyAuth: true }
  // The order matters: the copy first has to prove wrong, then the typed password replaces it, and
  // the same biometric unlock succeeds.
  await expect(servicePassword.verifyPassword(unlock)).rejects.toThrow(WrongPassword)
  await servicePassword.verifyPassword({ password: oldPassword, passwordMode: PASSCODE })
  expect(await servicePassword.verifyPassword(unlock)).toBe(oldPassword)
})

const failure = new Error('The disk is full')

// Each row breaks one step, once. The next call of the same method works again, which the way back
// may need to restore the old password.
it.each<[step: string, makeFail: (set: TestSet) => unknown]>([
  ['addresses', (set) => vi.spyOn(set.serviceAddressBook, 'updateHash').mockRejectedValueOnce(failure)],
  ['biometric copy', () => vi.spyOn(biologyAuthUtils, 'savePassword').mockRejectedValueOnce(failure)],
  ['cache', (set) => vi.spyOn(set.servicePassword, 'setCachedPassword').mockRejectedValueOnce(failure)],
  ['status', (set) => vi.spyOn(set.servicePassword, 'setPasswordSetStatus').mockRejectedValueOnce(failure)],
  [
    'master password',
    (set) =>
      vi.spyOn(set.serviceMasterPassword, 'updatePasscodeForMasterPassword').mockRejectedValueOnce(failure),
  ],
  [
    'credentials, all of them written and then lost',
    ({ db }) => {
      const write = db.write.bind(db)
      // Lets the real callback write its records and throws inside the same transaction, so that
      // the old credentials survive only if the database drops what was written.
      vi.spyOn(db, 'write').mockImplementationOnce((callback) =>
        write(async (tx) => {
          await callback(tx)
          throw failure
        }),
      )
    },
  ],
  [
    'previous version',
    (set) => vi.spyOn(set.serviceV4Migration, 'updateV4Password').mockRejectedValueOnce(failure),
  ],
  ['end', (set) => vi.spyOn(set.serviceAddressBook, 'finishUpdateHash').mockRejectedValueOnce(failure)],
])('keeps everything under the old password when this step fails: %s', async (_step, makeFail) => {
  const set = await setUp()
  // Comes after setUp, which uses some of the same methods and would otherwise use up the single
  // failure.
  makeFail(set)
  // The very same error object has to arrive, so undoing the steps may neither wrap nor replace
  // it.
  await expect(set.servicePassword.updatePassword(oldPassword, newPassword, PASSWORD)).rejects.toBe(failure)
  await set.expectAllUnder(oldPassword, PASSCODE)
})

it('does not remember the old password when that is entered during the change', async () => {
  const { serviceMasterPassword, servicePassword, expectAllUnder } = await setUp()
  // The promise below runs its callback at once, so goOn is the real resolve before anybody calls
  // it.
  let goOn = () => {}
  const pause = new Promise<void>((resolve) => (goOn = resolve))
  const update = serviceMasterPassword.updatePasscodeForMasterPassword.bind(serviceMasterPassword)
  const step = vi
    .spyOn(serviceMasterPassword, 'updatePasscodeForMasterPassword')
    .mockImplementationOnce((passcodes) => pause.then(() => update(passcodes)))
  const change = servicePassword.updatePassword(oldPassword, newPassword, PASSWORD)
  // Makes sure the change is in the middle of its work. Otherwise the old password might be
  // entered before it began, when it would still be right.
  await vi.waitFor(() => expect(step).toHaveBeenCalled(), 10_000)
  // Kept as a promise and awaited after goOn: an entry that waits for the change to end would
  // otherwise block the test for ever.
  const entry = expect(servicePassword.verifyPassword({ password: oldPassword })).rejects.toThrow(
    WrongPassword,
  )
  goOn()
  await Promise.all([change, entry])
  await expectAllUnder(newPassword, PASSWORD)
})

it('leaves everything under the new password, and says so, when the database can not go back', async () => {
  const { localDb, servicePassword, serviceV4Migration, expectAllUnder } = await setUp()
  const updatePassword = localDb.updatePassword.bind(localDb)
  // The first call moves the credentials to the new password, the second, which should take them
  // back, fails. The rejection of updateV4Password is what starts the way back.
  vi.spyOn(localDb, 'updatePassword').mockImplementationOnce(updatePassword).mockRejectedValueOnce(failure)
  vi.spyOn(serviceV4Migration, 'updateV4Password').mockRejectedValueOnce(failure)
  const change = servicePassword.updatePassword(oldPassword, newPassword, PASSWORD)
  await expect(change).rejects.toThrow('The new password is in effect')
  // With the credentials stuck under the new password, the other places have to follow them there.
  // Under the old one they would no longer fit the database.
  await expectAllUnder(newPassword, PASSWORD)
})

it('sets a first password once, and nothing of it when that fails', async () => {
  const { backgroundApi } = createTestBackground()
  const { localDb, servicePassword } = backgroundApi
  vi.spyOn(localDb, 'setPassword').mockRejectedValueOnce(failure)
  await expect(servicePassword.setPassword(oldPassword, PASSCODE)).rejects.toBe(failure)
  expect(servicePassword.getCachedPassword()).toBeUndefined()
  expect((await passwordPersistAtom.get()).isPasswordSet).toBe(false)

  // Both start before either has finished, so a mere look at whether a password exists could let
  // both through. The first one called has to win.
  const both = [
    servicePassword.setPassword(oldPassword, PASSCODE),
    servicePassword.setPassword(newPassword, PASSWORD),
  ]
  // The failing one is awaited first, so that its rejection is handled from the start and not
  // reported as unhandled while the other still runs.
  await expect(both[1]).rejects.toThrow(PasswordAlreadySetFailed)
  await both[0]
  await localDb.verifyPassword({ password: oldPassword })
  expect(servicePassword.getCachedPassword()).toBe(oldPassword)
})

it('believes the marker at start, whatever a change that was cut off left behind', async () => {
  const { backgroundApi } = createTestBackground()
  const { servicePassword } = backgroundApi
  // A status that claims a password although none was stored. The restore has to take it back.
  await servicePassword.setPasswordSetStatus(true, PASSWORD)
  await servicePassword.restorePasswordStatus()
  expect((await passwordPersistAtom.get()).isPasswordSet).toBe(false)

  await servicePassword.setPassword(oldPassword, PASSCODE)
  // The opposite case: a password exists, but the status denies it and names the wrong mode. Both
  // values have to come back as setPassword left them.
  await servicePassword.setPasswordSetStatus(false, PASSWORD)
  await servicePassword.restorePasswordStatus()
  expect(await passwordPersistAtom.get()).toMatchObject({ isPasswordSet: true, passwordMode: PASSCODE })
})
