/*
 * Plays several tabs, or several runs of the app, by building more than one background over the
 * same memory database. One test moves the wallets from tab to tab, one erases them under a
 * running app and has them stored again from memory, and one makes the database refuse to open.
 * The loss is listened for before it is brought about, since its promise settles when the database
 * is lost.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { platform } from '@platform/index'
import { createMemoryKeyValueStorage } from '@platform/memory/keyValueStorage'
import { createMemoryObjectDatabase } from '@platform/memory/objectDatabase'
import { appResetState } from '@shared/storage/appResetState'
import { encodeSensitiveTextAsync } from '@secret/index'
import { BackgroundApi } from '@background/api/BackgroundApi'
import { createTestBackground } from '@background/testing/createTestBackground'
import { createLocalDb } from '@background/dbs/local/createLocalDb'
import { LOCAL_DB_NAME } from '@background/dbs/local/records/localDbVersion'

afterEach(() => {
  vi.restoreAllMocks()
  appResetState.endResetting()
})

it('lets one tab at a time have the wallets', async () => {
  const restart = vi.spyOn(platform.appRestart, 'restart')
  const objectDatabase = createMemoryObjectDatabase()
  // The tabs have a `simpleDb` of their own but share `objectDatabase`, which is what they compete
  // for.
  const openTab = () => {
    const { simpleDb } = createTestBackground().backgroundApi
    return new BackgroundApi({ simpleDb, localDb: createLocalDb({ objectDatabase }) })
  }
  const { serviceApp: first, servicePassword } = openTab()
  expect(await first.getWalletDataStatus()).toBe('ready')
  const lost = first.whenWalletDataLost()
  const { serviceApp: second } = openTab()
  expect(await second.getWalletDataStatus()).toBe('inUse')
  // Set by the second tab, which found the wallets in use. Both tabs run in one process here, so
  // they share this state.
  expect(appResetState.getIsResetting()).toBe(true)

  // Gives the first tab a password to lose when it is locked.
  await servicePassword.setCachedPassword({ password: await encodeSensitiveTextAsync({ text: '135790' }) })
  await second.takeWalletDataOver()
  expect(await lost).toBe('takenOver')
  // With it, the first tab would still sign, and back up what is outdated.
  await vi.waitFor(() => expect(servicePassword.getCachedPassword()).toBeUndefined())
  expect(await second.getWalletDataStatus()).toBe('ready')
  // The restart belongs to the tab that took over. The one that lost the wallets is just locked.
  expect(restart).toHaveBeenCalledOnce()
})

it('stores wallets again that were erased while the app was open, and what it knows of their backups', async () => {
  const objectDatabase = createMemoryObjectDatabase()
  const appStorage = createMemoryKeyValueStorage()
  // Called again with the same stores, it is the next run of the app.
  const start = () => createTestBackground({ objectDatabase, appStorage }).backgroundApi
  const { localDb, serviceAccount, serviceApp, servicePassword } = start()
  const password = await encodeSensitiveTextAsync({ text: '135790' })
  await localDb.setPassword({ password })
  await servicePassword.setCachedPassword({ password })
  const mnemonic = await encodeSensitiveTextAsync({ text: `${'test '.repeat(11)}junk` })
  await serviceAccount.createHDWallet({ mnemonic })

  const lost = serviceApp.whenWalletDataLost()
  await appStorage.clear()
  await objectDatabase.remove({ name: LOCAL_DB_NAME })
  expect(await lost).toBe('storageClosed')
  // Takes at least 300 ms, the pause before the first attempt.
  expect(await serviceApp.rescueWalletData()).toBe('storedAgain')
  ;(await localDb.ready).close()

  const next = start()
  // This wallet was never backed up. If the app status hadn't been stored again with it, it might
  // count as backed up from here on.
  await next.serviceAccount.migrateHdWalletsBackedUpStatus()
  expect(await next.localDb.getWallet({ walletId: 'hd-1' })).toMatchObject({ backuped: false })
})

it('tells when the wallets cannot be opened at all', async () => {
  const objectDatabase = {
    ...createMemoryObjectDatabase(),
    // The error has no code `inUse`, so the status is `failed` and not that of a second tab.
    open: () => Promise.reject(new Error('The disk is broken')),
  }
  const { simpleDb } = createTestBackground().backgroundApi
  const { serviceApp } = new BackgroundApi({ simpleDb, localDb: createLocalDb({ objectDatabase }) })
  expect(await serviceApp.getWalletDataStatus()).toBe('failed')
})
