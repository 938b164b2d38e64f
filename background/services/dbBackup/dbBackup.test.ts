/*
 * Drives the background services against an in-memory disk to check when the copy of the wallets
 * is made, kept, offered, brought back or removed. Each test opens a simulated phone with two
 * wallets and a copy, damages or changes the database through raw writes, then asks the services
 * what they make of it. The disk outlives an app start, so closing the database and building
 * another BackgroundApi on it stands for the next launch. A loss is raw deletion behind the
 * services' back, while a removal goes through them, and much of what is checked rests on telling
 * these two apart. The password atom and the reset state are shared by all tests and have to be
 * cleared between them.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { platform } from '@platform/index'
import { createMemoryKeyValueStorage } from '@platform/memory/keyValueStorage'
import { createMemoryObjectDatabase } from '@platform/memory/objectDatabase'
import { ObjectDatabaseError } from '@platform/objectDatabase/ObjectDatabaseError'
import type { ObjectDatabaseErrorCode } from '@platform/objectDatabase/ObjectDatabaseError'
import type { ObjectDatabasePort } from '@platform/ports/objectDatabase'
import { decryptRevealableSeed, encodeSensitiveTextAsync } from '@secret/index'
import { DB_MAIN_CONTEXT_ID } from '@shared/constants/localDb'
import { EPasswordMode } from '@shared/enums/password'
import { FormerPasswordNeeded, WrongPassword } from '@shared/errors'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { appResetState } from '@shared/storage/appResetState'
import { BackgroundApi } from '@background/api/BackgroundApi'
import { createLocalDb } from '@background/dbs/local/createLocalDb'
import { LOCAL_DB_NAME } from '@background/dbs/local/records/localDbVersion'
import { createSimpleDb } from '@background/dbs/simple/createSimpleDb'
import { devSettingsPersistAtom, passwordPersistAtom } from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'

const encode = (text: string) => encodeSensitiveTextAsync({ text })
const password = await encode('123456')
/**
 * Both have twelve words and a valid checksum, as wallet creation needs. Phrase 0 becomes hd-1 and
 * phrase 1 becomes hd-2, which later tests rely on when they compare what was decrypted.
 */
const phrases = [`${'abandon '.repeat(11)}about`, `${'test '.repeat(11)}junk`]

beforeEach(() => passwordPersistAtom.set(JOTAI_RESET))
afterEach(async () => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  // The reset test leaves the app marked as resetting, and renewing a copy is refused in that
  // state. Without this line the mark would carry over into whatever runs next.
  appResetState.endResetting()
  await passwordPersistAtom.set(JOTAI_RESET)
})

/** Two wallets and their copy, on a phone where each start is a new app on the same disk. */
async function openPhone() {
  const disk = createMemoryObjectDatabase()
  // Infinity minus one is still Infinity, so no write is refused until a test sets a number.
  const power = { writesLeft: Infinity }
  let failure: ObjectDatabaseErrorCode | undefined
  // Only opening and removing are replaced; the rest goes straight to the disk. The failure
  // applies to the main database alone, so the copies can still be opened while it is broken.
  const objectDatabase: ObjectDatabasePort = {
    ...disk,
    open: async (options) => {
      if (failure && options.name === LOCAL_DB_NAME) throw new ObjectDatabaseError(failure, 'It is broken')
      const db = await disk.open(options)
      // Bound before the property is replaced below, or the new write would call itself without
      // end.
      const write = db.write.bind(db)
      db.write = (work) => {
        // Counts down before it decides. With 2 left, the first two writes leave 1 and 0 and go
        // through, while the third leaves -1 and is refused. The number stays negative afterwards,
        // which is how a test learns that something was refused. Writes to the copies count as
        // well.
        power.writesLeft -= 1
        return power.writesLeft < 0 ? Promise.reject(new Error('Killed')) : write(work)
      }
      return db
    },
    remove: async (place) => {
      // Broken files are gone once they are removed, so the next open begins with an empty
      // database. This is what lets a restore succeed after a failure.
      if (place.name === LOCAL_DB_NAME) failure = undefined
      await disk.remove(place)
    },
  }
  const firstStorage = createMemoryKeyValueStorage()
  // By default a start gets empty storage, so the app has forgotten when it last made a copy. Pass
  // the storage of an earlier start to keep that knowledge.
  const start = (storage = createMemoryKeyValueStorage()) => {
    const simpleDb = createSimpleDb({ appStorage: storage, secureStorage: storage })
    return new BackgroundApi({ simpleDb, localDb: createLocalDb({ objectDatabase }) })
  }
  const backgroundApi = start(firstStorage)
  const { localDb, serviceAccount, serviceDBBackup, servicePassword } = backgroundApi
  // The password comes first and the copy last: the wallets are stored under this password, and a
  // copy made any earlier would lack some of them.
  await servicePassword.setPassword(password, EPasswordMode.PASSCODE)
  for (const phrase of phrases) await serviceAccount.createHDWallet({ mnemonic: await encode(phrase) })
  await serviceDBBackup.backupDatabaseDaily()

  /** The app ends, and what follows happens to its files. */
  const end = async (code?: ObjectDatabaseErrorCode) => {
    ;(await localDb.ready).close()
    // With a code the files stay but no longer open; without one they are deleted. The two lead to
    // different states, 'failed' and 'missing'.
    if (code) failure = code
    else await disk.remove({ name: LOCAL_DB_NAME })
  }
  // The ids come store by store, in the order listed here, so a wallet with a phrase shows up
  // twice: once for its credential and once for itself.
  const readCopy = () =>
    localDb.withBackup((backup) => ({
      ids: (['Credential', 'Wallet', 'IndexedAccount'] as const).flatMap((store) => backup.getIds({ store })),
      secrets: backup.getAll({ store: 'Credential' }).map(({ credential }) => credential),
    }))
  const restart = async () => {
    ;(await localDb.ready).close()
    // Unlike a plain start, this keeps the first storage, so the time of the last copy is still
    // known, as after an ordinary kill.
    return start(firstStorage)
  }
  return { backgroundApi, end, start, restart, power, readCopy }
}

/** As in cut-off files, which are read as they were earlier. The next wallet gets the same id. */
async function loseSecondWallet({ localDb }: BackgroundApi) {
  const db = await localDb.ready
  await db.write((tx) => {
    for (const store of ['Credential', 'Wallet'] as const) tx.remove({ store, id: 'hd-2' })
    tx.remove({ store: 'IndexedAccount', id: 'hd-2--0' })
    // Setting the counter back makes the next wallet hd-2 again, though it has another phrase. Ids
    // alone would then take the two for the same wallet; only the hashes show that one is lost.
    Object.assign(tx.get({ store: 'Context', id: DB_MAIN_CONTEXT_ID }) ?? {}, { nextHD: 2 })
  })
}

/** How many phrases the database and its copies have between them. */
async function countPhrases({ localDb }: BackgroundApi, passwords: string[]): Promise<number> {
  const inCopy = (place: 'daily' | 'apart') =>
    localDb.withBackup((backup) => backup.getAll({ store: 'Credential' }), place)
  const secrets = [await localDb.getAllCredentials(), await inCopy('daily'), await inCopy('apart')].flat()
  // A secret may be under the old or the new password, depending on how far a password change and
  // the copying got. Promise.any takes whichever opens it and rejects if none does, so an
  // unreadable secret fails the test instead of going uncounted.
  const opened = secrets.map(async ({ credential: rs }) => {
    const open = (each: string) => decryptRevealableSeed({ rs, password: each })
    return (await Promise.any(passwords.map(open))).entropyWithLangPrefixed
  })
  // Compares the decrypted entropy, so a phrase that lies in the database and in both copies
  // counts once, even when it is encrypted differently in each.
  return new Set(await Promise.all(opened)).size
}

// Undefined stands for deleted files, 'storageFailed' for files that are there but can't be
// opened.
it.each([undefined, 'storageFailed'] as const)(
  'brings back wallets whose database is gone or broken (%s)',
  async (code) => {
    const restart = vi.spyOn(platform.appRestart, 'restart')
    const { backgroundApi, end, start } = await openPhone()
    expect(await backgroundApi.serviceDBBackup.findLostWallets()).toBeUndefined()
    await end(code)

    const storage = createMemoryKeyValueStorage()
    const emptied = start(storage)
    expect(await emptied.serviceApp.getWalletDataStatus()).toBe(code ? 'failed' : 'missing')
    // This run must not replace the good copy with an empty database. With broken files it may
    // reject, which doesn't matter here; the next line checks that the copy is still on offer.
    await emptied.serviceDBBackup.backupDatabaseDaily().catch(() => undefined)
    expect(await emptied.serviceDBBackup.findLostWallets()).toMatchObject({ madeAt: expect.any(Number) })
    if (code) {
      // It may be intact, and the disk full.
      const full = new ObjectDatabaseError('storageFull', 'There is no space left')
      // Space is checked before the broken database is given up. The status must still be 'failed'
      // afterwards, since 'missing' would mean that its files had already been removed.
      vi.spyOn(emptied.localDb, 'ensureSpace').mockRejectedValueOnce(full)
      await expect(emptied.serviceDBBackup.restoreLostWallets()).rejects.toThrow(full)
      expect(await emptied.serviceApp.getWalletDataStatus()).toBe('failed')
    }
    await emptied.serviceDBBackup.restoreLostWallets()
    // Once in total: the attempt that ran out of space must not have restarted the app.
    expect(restart).toHaveBeenCalledOnce()
    ;(await emptied.localDb.ready).close()

    const { localDb, serviceAccount, serviceApp, serviceDBBackup } = start(storage)
    expect(await serviceApp.getWalletDataStatus()).toBe('ready')
    expect(await localDb.isPasswordSet()).toBe(true)
    // As each start does. Nobody has written the phrases down yet.
    await serviceAccount.migrateHdWalletsBackedUpStatus()
    expect(await localDb.getWallet({ walletId: 'hd-1' })).toMatchObject({ backuped: false })
    // The phrase opens with the original password, so the restore has brought back the secret
    // together with the password it belongs to.
    const { mnemonic } = await serviceAccount.getCredentialDecrypt({ credentialId: 'hd-2', password })
    expect(mnemonic).toBe(phrases[1])
    await expect(serviceDBBackup.restoreLostWallets()).rejects.toThrow('no lost wallets')
  },
)

// In the first case hd-1 is left and the copy has the same wallet, so replacing the database loses
// nothing. In the second no secret is left, which makes it replaceable at once. The password
// marker remains in both, so neither database passes for an unused one.
it.each([
  { lost: ['hd-2'], left: ['hd-1'] },
  { lost: ['hd-1', 'hd-2'], left: [] },
])('brings back $lost when cut-off files are read as they were earlier', async ({ lost, left }) => {
  vi.spyOn(platform.appRestart, 'restart')
  const { backgroundApi, readCopy } = await openPhone()
  const { localDb, serviceApp, serviceDBBackup, simpleDb } = backgroundApi
  const db = await localDb.ready
  const getIds = () => db.getIds({ store: 'Credential' })
  expect(await serviceApp.getWalletDataStatus()).toBe('ready')
  await db.write((tx) => {
    for (const id of lost) {
      for (const store of ['Credential', 'Wallet'] as const) tx.remove({ store, id })
      tx.remove({ store: 'IndexedAccount', id: `${id}--0` })
    }
  })
  // Without a known time of the last copy, the status has to look into the copy instead of
  // trusting that all is well.
  await simpleDb.appStatus.clearLastDBBackupTimestamp()
  expect(getIds()).toEqual(left)

  await serviceDBBackup.backupDatabaseDaily()
  // Still two: the run left the copy as it was instead of carrying the loss over into it.
  expect((await readCopy()).secrets).toHaveLength(2)
  expect(await serviceApp.getWalletDataStatus()).toBe('missing')
  await serviceDBBackup.restoreLostWallets()
  expect(getIds().sort()).toEqual(['hd-1', 'hd-2'])
  expect(await serviceApp.getWalletDataStatus()).toBe('ready')
})

it('offers what a start has overlooked, and never brings an old password back with it', async () => {
  const { backgroundApi } = await openPhone()
  const { localDb, serviceApp, serviceDBBackup, servicePassword } = backgroundApi
  const db = await localDb.ready
  await db.write((tx) => {
    for (const store of ['Credential', 'Wallet'] as const) tx.remove({ store, id: 'hd-2' })
    tx.remove({ store: 'IndexedAccount', id: 'hd-2--0' })
  })
  // Whatever knows of the copy was cut off as well, or not at all.
  expect(await serviceApp.getWalletDataStatus()).toBe('ready')
  // Only the date is faked. Timers keep working, so awaited code that relies on them doesn't hang.
  // One day later the copy is due, and making it is what uncovers the loss.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + getTimeDurationMs({ day: 1 }) })
  await serviceDBBackup.backupDatabaseDaily()
  expect(await serviceApp.getWalletDataStatus()).toBe('missing')

  await servicePassword.updatePassword(password, await encode('654321'), EPasswordMode.PASSCODE)
  // Now hd-1 is under the new password and the copy under the old one. Bringing the whole copy
  // back would bring back the old password too, so hd-2 is offered as something to add instead.
  expect(await serviceApp.getWalletDataStatus()).toBe('ready')
  const lost = await serviceDBBackup.findWalletsToAdd()
  expect(Object.keys(lost?.data.privateData.wallets ?? {})).toEqual(['hd-2'])
})

it.each([
  { lost: [], isKept: false },
  { lost: ['hd-2'], isKept: true },
])(
  'a full disk doesn’t let the copy be opened: a removal takes all of it, unless it alone has $lost',
  async ({ lost, isKept }) => {
    const { backgroundApi, readCopy } = await openPhone()
    const { localDb, serviceAccount, serviceDBBackup, servicePassword } = backgroundApi
    await servicePassword.setCachedPassword({ password })
    await (
      await localDb.ready
    ).write((tx) => {
      for (const id of lost) for (const store of ['Credential', 'Wallet'] as const) tx.remove({ store, id })
    })
    // Makes the next run look at the copy again. Where hd-2 is lost, that run finds that the copy
    // alone has it and leaves the copy unchanged.
    await serviceDBBackup.expireBackup()
    await serviceDBBackup.backupDatabaseDaily()
    const full = new ObjectDatabaseError('storageFull', 'There is no space left')
    const open = vi.spyOn(localDb, 'withBackup').mockRejectedValue(full)
    // The removed wallet can't be taken out of a copy that doesn't open. Deleting the copy is
    // acceptable only while the database has everything else that is in it.
    await serviceAccount.removeWallet({ walletId: 'hd-1' })
    open.mockRestore()
    expect(await localDb.hasBackup()).toBe(isKept)
    // Both secrets, so the removed hd-1 is still in there too: keeping hd-2 counts for more than
    // clearing out hd-1.
    if (isKept) expect((await readCopy()).secrets).toHaveLength(2)
  },
)

it('keeps what only the copy has beside newer wallets, and adds it under a free id', async () => {
  const { backgroundApi, readCopy } = await openPhone()
  const { localDb, serviceAccount, serviceApp, serviceDBBackup, servicePassword } = backgroundApi
  const { serviceVudadTransfer: transfer, simpleDb } = backgroundApi
  await servicePassword.setCachedPassword({ password })
  await serviceAccount.addImportedAccount({
    input: await encode('01'.repeat(32)),
    networkId: presetNetworksMap.eth.id,
  })
  await serviceDBBackup.backupDatabaseDaily()
  // Wallet 1 was removed, and then the files were read as they were before there was anything else.
  await serviceDBBackup.removeBackupHDWallet({ walletId: 'hd-1' })
  const [{ id: importedId = '' } = {}] = (await localDb.getAllAccounts()).accounts
  await localDb.removeAccount({ accountId: importedId, walletId: 'imported' })
  await loseSecondWallet(backgroundApi)
  await simpleDb.appStatus.clearLastDBBackupTimestamp()
  expect(await serviceApp.getWalletDataStatus()).toBe('ready')
  await expect(serviceDBBackup.restoreLostWallets()).rejects.toThrow('no lost wallets')

  const newer = await serviceAccount.createHDWallet({ mnemonic: await encode(`${'zoo '.repeat(11)}wrong`) })
  expect(newer.wallet.id).toBe('hd-2')
  await serviceDBBackup.backupDatabaseDaily()
  // The two are hd-1 and the newer hd-2. The lost wallet and the imported key have moved to the
  // copy set apart, so the daily one could be overwritten.
  expect((await readCopy()).secrets).toHaveLength(2)
  await serviceAccount.removeWallet({ walletId: 'hd-2' })
  const newPassword = await encode('654321')
  await servicePassword.updatePassword(password, newPassword, EPasswordMode.PASSCODE)
  const lost = (await serviceDBBackup.findWalletsToAdd()) ?? expect.fail()

  const selectedTransferData = await transfer.getSelectedTransferData({
    data: lost.data,
    selectedItemMap: 'ALL',
  })
  // Takes the old password, because the copy set apart was made before the change. The import
  // stores the phrase under the new one, as the decryption below shows.
  expect(await transfer.startImport({ selectedTransferData, password })).toEqual({
    success: true,
    errorsInfo: [],
  })
  const added = await serviceAccount.getCredentialDecrypt({ credentialId: 'hd-3', password: newPassword })
  expect(added.mnemonic).toBe(phrases[1])
  await serviceDBBackup.backupDatabaseDaily()
  const ids = (await localDb.getAllCredentials()).map(({ id }) => id)
  expect(ids.sort()).toEqual(['hd-1', 'hd-3', importedId])
  expect((await readCopy()).secrets).toHaveLength(3)
  // The lost wallet was hd-2 in the copy and is hd-3 in the database. Their hashes match, so
  // nothing counts as lost any more and the second copy goes.
  expect(await localDb.hasBackup('apart')).toBe(false)
  expect(await serviceDBBackup.findWalletsToAdd()).toBeUndefined()
})

const newerPhrase = `${'zoo '.repeat(11)}wrong`
const findLostNames = async ({ serviceDBBackup }: BackgroundApi) => {
  const { wallets = {} } = (await serviceDBBackup.findWalletsToAdd())?.data.privateData ?? {}
  return Object.keys(wallets)
}

it('copies what came after a loss under today’s password, wherever the app is killed, and loses nothing', async () => {
  const newPassword = await encode('654321')
  let isDone = false
  // Tries each point at which the app can be killed: round 0 refuses the very first write, round 1
  // the second, and so on, each on a new phone. It ends with the first round in which no write was
  // refused.
  for (let writes = 0; !isDone; writes++) {
    const { backgroundApi, power, restart, readCopy } = await openPhone()
    await loseSecondWallet(backgroundApi)
    await backgroundApi.serviceAccount.createHDWallet({ mnemonic: await encode(newerPhrase) })
    // Keeps the daily copy under the old password, so the run below has to deal with a loss and a
    // password change at once.
    vi.spyOn(backgroundApi.serviceDBBackup, 'renewBackup').mockRejectedValue(new Error('Killed'))
    await backgroundApi.servicePassword.updatePassword(password, newPassword, EPasswordMode.PASSCODE)

    power.writesLeft = writes
    await backgroundApi.serviceDBBackup.backupDatabaseDaily().then(
      () => (isDone = power.writesLeft >= 0),
      () => undefined,
    )
    power.writesLeft = Infinity
    const again = await restart()
    // The two phrases from the start and the newer one. Wherever the kill came, each must still
    // open from at least one place.
    expect(await countPhrases(again, [password, newPassword])).toBe(3)
    expect(await again.serviceApp.getWalletDataStatus()).toBe('ready')
    expect(await findLostNames(again)).toEqual(['hd-2'])
    await again.serviceDBBackup.backupDatabaseDaily()
    expect(await findLostNames(again)).toEqual(['hd-2'])
    for (const rs of (await readCopy()).secrets)
      expect(await decryptRevealableSeed({ rs, password: newPassword })).toBeDefined()
  }
})

it('a full disk may cost the daily copy, but never what was lost', async () => {
  vi.spyOn(platform.appRestart, 'restart')
  const { backgroundApi, end, start } = await openPhone()
  const { localDb, serviceAccount, serviceDBBackup, servicePassword } = backgroundApi
  await servicePassword.setCachedPassword({ password })
  await loseSecondWallet(backgroundApi)
  await serviceAccount.createHDWallet({ mnemonic: await encode(newerPhrase) })
  // Sets the lost hd-2 apart and fills the daily copy with hd-1 and the newer wallet, which has
  // the id hd-2 as well.
  await serviceDBBackup.backupDatabaseDaily()
  const full = new ObjectDatabaseError('storageFull', 'There is no space left')
  const open = vi.spyOn(localDb, 'withBackup').mockRejectedValue(full)
  await serviceAccount.removeWallet({ walletId: 'hd-1' })
  open.mockRestore()
  expect(await localDb.hasBackup()).toBe(false)

  // Then the database is lost as well.
  await end()
  const emptied = start()
  expect(await emptied.serviceApp.getWalletDataStatus()).toBe('missing')
  await emptied.serviceDBBackup.restoreLostWallets()
  // The id hd-2 means the first lost wallet here, not the newer one. It comes from the copy set
  // apart, the only one left, and hd-1 isn't in there.
  const { mnemonic } = await emptied.serviceAccount.getCredentialDecrypt({ credentialId: 'hd-2', password })
  expect(mnemonic).toBe(phrases[1])
  expect((await emptied.localDb.getAllCredentials()).map(({ id }) => id)).toEqual(['hd-2'])
})

it('keeps what was lost until it is given up or removed, and what is lost next until then', async () => {
  const { backgroundApi, end, start } = await openPhone()
  const { localDb, serviceAccount, serviceDBBackup, servicePassword } = backgroundApi
  await servicePassword.setCachedPassword({ password })
  const add = async (mnemonic: string) => {
    const { wallet } = await serviceAccount.createHDWallet({ mnemonic: await encode(mnemonic) })
    await serviceDBBackup.backupDatabaseDaily()
    return wallet
  }
  // The wallets compared here get the same id, hd-2, so the fingerprint tells them apart. The time
  // tells which copy an offer came from, and giving up needs it.
  const findLost = async (phone = backgroundApi) => {
    const lost = await phone.serviceDBBackup.findWalletsToAdd()
    const [wallet] = Object.values(lost?.data.privateData.wallets ?? {})
    return { madeAt: lost?.madeAt ?? 0, xfp: wallet?.xfp }
  }
  const { xfp: first } = await localDb.getWallet({ walletId: 'hd-2' })
  await loseSecondWallet(backgroundApi)
  const { xfp: second } = await add(newerPhrase)
  expect((await findLost()).xfp).toBe(first)
  await loseSecondWallet(backgroundApi)
  const { xfp: third } = await add(`${'vote '.repeat(11)}add`)
  const lost = await findLost()
  // Two losses are now kept at once: the first wallet apart, the second still in the daily copy.
  // The newer loss is offered first, and giving it up uncovers the older one.
  expect(lost.xfp).toBe(second)
  await serviceDBBackup.giveUpLostWallets(lost)
  expect((await findLost()).xfp).toBe(first)

  vi.spyOn(platform.appRestart, 'restart')
  await end()
  const emptied = start()
  await emptied.serviceDBBackup.restoreLostWallets()
  // Giving up the second wallet freed the daily copy, which then took in the third. Otherwise this
  // restore would bring back the second.
  expect((await emptied.localDb.getWallet({ walletId: 'hd-2' })).xfp).toBe(third)
  expect((await findLost(emptied)).xfp).toBe(first)
  // Typed in again, and removed before there was another copy.
  await emptied.servicePassword.setCachedPassword({ password })
  const { wallet } = await emptied.serviceAccount.createHDWallet({ mnemonic: await encode(phrases[1] ?? '') })
  // Removing a wallet also takes it out of the copy set apart, or a phrase that the user has just
  // removed would be offered again as lost.
  await emptied.serviceAccount.removeWallet({ walletId: wallet.id })
  expect((await findLost(emptied)).xfp).toBeUndefined()
  // The copy set apart still exists though it has nothing more to offer; erasing has to delete it
  // along with the daily one.
  expect(await localDb.hasBackup('apart')).toBe(true)
  await emptied.serviceDBBackup.eraseBackup()
  expect(await localDb.hasBackup('apart')).toBe(false)
})

it('tells today’s password from a wrong one after the database fell back, and never lets in a former one', async () => {
  const restart = vi.spyOn(platform.appRestart, 'restart')
  const { backgroundApi } = await openPhone()
  const { localDb, serviceDBBackup, servicePassword } = backgroundApi
  const db = await localDb.ready
  const [second, third] = [await encode('a longer one'), await encode('111222')]
  const renewal = vi.spyOn(serviceDBBackup, 'renewBackup')
  // Changes the password and returns a function that undoes this in the database alone, as if its
  // files had fallen back. The records are cloned first, since a change in place would alter the
  // saved state too. Asking for lost wallets waits until the new copy is written, so the copy is
  // under the later password.
  const change = async (from: string, to: string, mode: EPasswordMode) => {
    const before = (['Context', 'Credential'] as const).map(
      (store) => [store, db.getAll({ store }).map((record) => ({ ...record }))] as const,
    )
    await servicePassword.updatePassword(from, to, mode)
    await serviceDBBackup.findLostWallets()
    return () =>
      db.write((tx) => {
        for (const [store, records] of before)
          for (const record of records) Object.assign(tx.get({ store, id: record.id }) ?? {}, record)
      })
  }
  await passwordPersistAtom.set((state) => ({ ...state, enablePasswordErrorProtection: true }))
  const enter = async (entered: string) => {
    const passwordMode = EPasswordMode.PASSCODE
    const name = await servicePassword.verifyPassword({ password: entered, passwordMode }).then(
      () => 'right',
      (error: Error) => error.constructor.name,
    )
    return [name, (await passwordPersistAtom.get()).passwordErrorAttempts]
  }

  const fallBack = await change(password, second, EPasswordMode.PASSWORD)
  expect(await serviceDBBackup.findLaterCopy()).toBeUndefined()
  await fallBack()
  // The second password opens the copy but not the database that fell back. It is answered with
  // its own error and not counted as a failed attempt; the third opens neither and counts as one.
  expect(await enter(second)).toEqual(['FormerPasswordNeeded', 0])
  expect(await enter(third)).toEqual(['WrongPassword', 1])
  // What a finger unlocks lies elsewhere, and didn't fall back.
  vi.spyOn(servicePassword, 'getBiologyAuthPassword').mockResolvedValueOnce(second)
  const finger = servicePassword.verifyPassword({ password: '', isBiologyAuth: true })
  await expect(finger).rejects.toThrow(FormerPasswordNeeded)
  const save = vi.spyOn(servicePassword, 'saveBiologyAuthPassword')
  expect(await enter(password)).toEqual(['right', 0])
  // The stored password behind the finger was still the second one. Entering the right one
  // replaces it, so unlocking by finger works again.
  expect(save).toHaveBeenCalledWith(password)

  // Forgotten.
  await serviceDBBackup.restoreLostWallets()
  expect(restart).toHaveBeenCalledOnce()
  await localDb.verifyPassword({ password: second })
  expect(await serviceDBBackup.findLaterCopy()).toBeUndefined()

  // The copy stays under the former one.
  renewal.mockRejectedValueOnce(new Error('Killed'))
  await change(second, third, EPasswordMode.PASSCODE)
  expect(await enter(password)).toEqual(['WrongPassword', 1])
  // The copy still opens with this password, but here the database is the later of the two.
  // Nothing may hint at a former password, and the copy must not be offered.
  await expect(servicePassword.verifyPassword({ password: second })).rejects.toThrow(WrongPassword)
  expect(await serviceDBBackup.findLaterCopy()).toBeUndefined()
  await expect(serviceDBBackup.restoreLostWallets()).rejects.toThrow('no lost wallets')
})

it('never takes a removed wallet for a lost one', async () => {
  const { backgroundApi, readCopy } = await openPhone()
  const { localDb, serviceAccount, serviceApp, servicePassword } = backgroundApi
  await servicePassword.setCachedPassword({ password })
  // The app ends at the worst moment.
  const remove = localDb.removeWallet.bind(localDb)
  // Really removes the wallet and only then fails, so nothing that follows the removal gets to
  // run. The copy must have let go of hd-1 before that, or the next start would take it for lost.
  vi.spyOn(localDb, 'removeWallet').mockImplementationOnce(async (args) => {
    await remove(args)
    throw new Error('Killed')
  })
  await expect(serviceAccount.removeWallet({ walletId: 'hd-1' })).rejects.toThrow('Killed')
  expect((await readCopy()).secrets).toHaveLength(1)
  expect(await serviceApp.getWalletDataStatus()).toBe('ready')
})

it('never takes a merged wallet for a lost one', async () => {
  const { backgroundApi } = await openPhone()
  const { localDb, serviceAccount, serviceApp, serviceDBBackup, serviceDApp, simpleDb } = backgroundApi
  // Allows a phrase to be added twice, which gives hd-1 a twin. The copy made below has all three
  // wallets, so the merge then drops one that the copy knows.
  await devSettingsPersistAtom.set({ enabled: true, settings: { allowAddSameHDWallet: true } })
  await serviceAccount.createHDWallet({ mnemonic: await encode(phrases[0] ?? '') })
  await devSettingsPersistAtom.set(JOTAI_RESET)
  await simpleDb.appStatus.clearLastDBBackupTimestamp()
  await serviceDBBackup.backupDatabaseDaily()
  // The app ends right after the merge.
  vi.spyOn(serviceDApp, 'removeDappConnectionAfterWalletRemove').mockRejectedValueOnce(new Error('Killed'))
  await expect(serviceAccount.mergeDuplicateHDWallets({ password })).rejects.toThrow('Killed')
  expect((await localDb.getAllCredentials()).map(({ id }) => id)).toEqual(['hd-1', 'hd-2'])
  expect(await serviceApp.getWalletDataStatus()).toBe('ready')
})

// Such a database can't be opened now, but its wallets are still in it. Replacing it with an older
// copy could lose what came since, so nothing is offered.
it.each(['newerVersion', 'storageFull'] as const)('leaves intact wallets alone (%s)', async (code) => {
  const { end, start } = await openPhone()
  await end(code)
  const { serviceDBBackup } = start()
  expect(await serviceDBBackup.findLostWallets()).toBeUndefined()
  await expect(serviceDBBackup.restoreLostWallets()).rejects.toThrow('no lost wallets')
})

it('has nothing of a wallet that is removed while the copy is made', async () => {
  const { backgroundApi, readCopy } = await openPhone()
  const { localDb, serviceDBBackup, simpleDb } = backgroundApi
  await simpleDb.appStatus.clearLastDBBackupTimestamp()
  // Not awaited on purpose: the removal has to overlap with the copying. Taking the wallet out of
  // the copy comes after, so it must win over what the copying wrote.
  const copying = serviceDBBackup.backupDatabaseDaily()
  await localDb.removeWallet({ walletId: 'hd-1' })
  await serviceDBBackup.removeBackupHDWallet({ walletId: 'hd-1' })
  await copying
  const { ids } = await readCopy()
  // One credential, then four wallets, then one indexed account. The three wallets without a
  // phrase come with the database, which is why the wallet count alone doesn't show whether the
  // user has any.
  expect(ids).toEqual(['hd-2', 'imported', 'watching', 'external', 'hd-2', 'hd-2--0'])
})

it('makes one copy a day, and another under each new password', async () => {
  const { backgroundApi, readCopy } = await openPhone()
  const { serviceAccount, serviceDBBackup, servicePassword, simpleDb } = backgroundApi
  const countAfter = async (timeSinceCopy: number) => {
    // Overwrites the whole status, and so also whatever creating a wallet has just noted there.
    // That is why the new wallet isn't copied at 23 hours.
    await simpleDb.appStatus.setRawData({ lastDBBackupTime: Date.now() - timeSinceCopy })
    await serviceDBBackup.backupDatabaseDaily()
    return (await readCopy()).secrets.length
  }
  await serviceAccount.createHDWallet({ mnemonic: await encode(`${'zoo '.repeat(11)}wrong`) })
  expect(await countAfter(getTimeDurationMs({ hour: 23 }))).toBe(2)
  // The clock was set back.
  expect(await countAfter(-getTimeDurationMs({ hour: 1 }))).toBe(3)
  // A phrase that nobody has written down yet doesn't wait for a day.
  const newPhrase = 'legal winner thank year wave sausage worth useful legal winner thank yellow'
  await serviceAccount.createHDWallet({ mnemonic: await encode(newPhrase) })
  // Nothing has set the time of the last copy since this wallet was created, so the run takes it
  // in although the previous copy was just made.
  await serviceDBBackup.backupDatabaseDaily()
  expect((await readCopy()).secrets).toHaveLength(4)

  const expectCopyUnder = async (newPassword: string) => {
    const [rs] = (await readCopy()).secrets
    expect(await decryptRevealableSeed({ rs, password: newPassword })).toBeDefined()
  }
  const [second, third] = [await encode('654321'), await encode('111222')]
  await servicePassword.updatePassword(password, second, EPasswordMode.PASSCODE)
  // Waits for the copy.
  await serviceDBBackup.findLostWallets()
  await expectCopyUnder(second)

  const renewal = vi.spyOn(serviceDBBackup, 'renewBackup').mockRejectedValue(new Error('Killed'))
  await servicePassword.updatePassword(second, third, EPasswordMode.PASSCODE)
  expect(renewal).toHaveBeenCalledOnce()
  // The last copy is less than a day old, but it is under the second password, and that alone
  // makes a new one due.
  await serviceDBBackup.backupDatabaseDaily()
  await expectCopyUnder(third)
})

it('goes with a reset, and with wallets that the user gives up', async () => {
  const { backgroundApi, end, start } = await openPhone()
  await end()
  const emptied = start()
  const { serviceAccount, serviceApp, serviceDApp, servicePassword } = emptied
  const { id: networkId, impl: networkImpl } = presetNetworksMap.eth
  const site = { origin: 'https://site.example', storageType: 'injectedProvider' } as const
  const accountId = "hd-1--m/44'/60'/0'/0/0"
  const accountsInfo = [
    { accountId, address: '0xlost', walletId: 'hd-1', indexedAccountId: 'hd-1--0', networkId, networkImpl },
  ]
  // A site still connected to an account of the lost hd-1. The next wallet gets the same id and
  // the same account id, so a connection left behind would hand the new account to that site.
  await emptied.simpleDb.dappConnection.upsertConnection({ ...site, accountsInfo })
  await serviceApp.acceptLostWallets()
  expect(await serviceApp.getWalletDataStatus()).toBe('ready')
  await servicePassword.setPassword(password, EPasswordMode.PASSCODE)
  await serviceAccount.createHDWallet({ mnemonic: await encode(phrases[1] ?? '') })
  const account = { walletId: 'hd-1', indexes: [0], networkId, deriveType: 'default' }
  expect((await serviceAccount.addHDOrHWAccountsFn(account)).accounts).toMatchObject([{ id: accountId }])
  expect(await serviceDApp.getConnectedAccounts({ ...site, scope: 'ethereum' })).toBeNull()
  expect(await backgroundApi.localDb.hasBackup()).toBe(false)

  const phone = await openPhone()
  vi.spyOn(phone.backgroundApi.localDb, 'reset').mockRejectedValueOnce(new Error('No reset'))
  await expect(phone.backgroundApi.serviceApp.resetApp()).rejects.toThrow('No reset')
  // A reset that failed must not leave the app marked as resetting, or no further copy would be
  // made. Both wallets are still in the copy.
  await phone.backgroundApi.serviceDBBackup.backupDatabaseDaily()
  expect((await phone.readCopy()).secrets).toHaveLength(2)

  await phone.backgroundApi.serviceApp.resetApp()
  // After a successful reset the mark stays, so a renewal that comes late can't write the erased
  // wallets back to the disk.
  await expect(phone.backgroundApi.serviceDBBackup.renewBackup()).rejects.toThrow('resetting')
  expect(await phone.backgroundApi.localDb.hasBackup()).toBe(false)
})
