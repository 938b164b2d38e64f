/*
 * Runs the move of an earlier version's wallets, accounts, networks and nodes into today's app,
 * entirely on in-memory stores. A test writes the old sample into a pair of stores, opens an app
 * on them, lets it prepare and run the migration, and compares the records found afterwards with
 * fixed lists. Opening a second app on the same stores stands for a restart, so what an
 * interrupted or repeated run left behind can be seen. The atoms are shared by the whole module
 * and are reset after each test.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { encodeSensitiveTextAsync } from '@secret/index'
import { LOCAL_DB_NAME } from '@background/dbs/local/records/localDbVersion'
import { writeV4Sample } from '@background/dbs/v4/sample/writeV4Sample'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import {
  passwordPersistAtom,
  settingsPersistAtom,
  v4migrationAtom,
  v4migrationPersistAtom,
} from '@background/states/atoms'
import { platform } from '@platform/index'
import { createMemoryKeyValueStorage } from '@platform/memory/keyValueStorage'
import { createMemoryObjectDatabase } from '@platform/memory/objectDatabase'
import { createTestBackground } from '@background/testing/createTestBackground'
import { EPasswordMode } from '@shared/enums/password'
import { ETranslations } from '@shared/locale/ETranslations'
import { biologyAuthUtils } from '../password/biologyAuth/biologyAuthUtils'

const today = await encodeSensitiveTextAsync({ text: 'password of today' })
const then = await encodeSensitiveTextAsync({ text: 'password of then' })

// Spies sit on shared objects such as `biologyAuthUtils`, and the atoms outlive the stores of a
// single test. Without this, a login state or a finger shown in one test would carry over to the
// next.
afterEach(async () => {
  vi.restoreAllMocks()
  await passwordPersistAtom.set(JOTAI_RESET)
  await settingsPersistAtom.set(JOTAI_RESET)
  await v4migrationAtom.set(JOTAI_RESET)
  await v4migrationPersistAtom.set(JOTAI_RESET)
})

type Stores = ReturnType<typeof createStores>
/**
 * Kept apart from the app, so that several apps can be opened one after another on the same data.
 */
const createStores = () => ({
  objectDatabase: createMemoryObjectDatabase(),
  appStorage: createMemoryKeyValueStorage(),
})

/** Whoever has no password yet sets today's when asked. */
async function openApp(stores: Stores) {
  const { backgroundApi } = createTestBackground(stores)
  const { localDb, servicePassword } = backgroundApi
  await localDb.takeOver()
  // Stands in for the password dialog. A password that is already set stays as it is, and the
  // cached one is preferred to today's, so a case in which the old password goes on is answered
  // with that one.
  vi.spyOn(servicePassword, 'promptPasswordVerify').mockImplementation(async () => {
    if (!(await localDb.isPasswordSet())) await servicePassword.setPassword(today, EPasswordMode.PASSWORD)
    return { password: servicePassword.getCachedPassword() ?? today }
  })
  return backgroundApi
}
type App = Awaited<ReturnType<typeof openApp>>

/**
 * Goes through the steps of the migration screen in order: prepare, enter the old password if
 * there is one, start. Without an old password, nothing has to be backed up and the passwords
 * count as equal. With one, both answers turn round, also when a partial run came before, so this
 * doesn't fit a case where biometrics supply the old password.
 */
async function migrate({ serviceV4Migration }: App, v4password?: string) {
  const prepared = await serviceV4Migration.prepareMigration({ isAutoStartOnMount: true })
  expect(prepared).toEqual({ shouldBackup: Boolean(v4password), isV4PasswordEqualToV5: !v4password })
  if (v4password) {
    const enter = async (text: string) =>
      serviceV4Migration.setV4Password({ v4password: await encodeSensitiveTextAsync({ text }) })
    // A wrong attempt comes first, to show that it is refused with the right error and doesn't
    // spoil the correct one after it.
    await expect(enter('wrong')).rejects.toMatchObject({ className: 'IncorrectPassword' })
    await enter(v4password)
  }
  return serviceV4Migration.startV4MigrationFlow()
}

/**
 * Wallets and names keep the order of the records, which some tests check. Addresses are sorted,
 * so the expected lists must be written in sorted order, too. The first three wallet records are
 * skipped: what the tests put in or move comes after them.
 */
async function listMoved({ localDb }: App) {
  const { records: wallets } = await localDb.getAllRecords({ name: 'Wallet' })
  const { records: accounts } = await localDb.getAllRecords({ name: 'Account' })
  const { records: numbers } = await localDb.getAllRecords({ name: 'IndexedAccount' })
  return {
    wallets: wallets.slice(3).map((wallet) => wallet?.name),
    names: numbers.map((number) => number?.name),
    addresses: accounts.map((account) => account?.address).toSorted(),
  }
}

/**
 * What can move while the old password is unknown: one wallet and two accounts, but only one name,
 * as names come from the indexed accounts alone.
 */
const withoutSecrets = {
  wallets: ['Old device'],
  names: ['Old device account'],
  addresses: ['0x0d3eb21b6b21833a4939cfff4810e9ae0758e12c', '0x58a57ed9d8d624cbd12e2c467d34787555bb1b25'],
}
/**
 * With the password, four more addresses join the two above, which makes the six accounts that a
 * full run reports.
 */
const all = {
  wallets: ['Old wallet', 'Old device'],
  names: ['Old savings', 'Old pocket', 'Old device account'],
  addresses: [
    ...withoutSecrets.addresses,
    '0x70997970c51812dc3a010c7d01b50e0d17dc79c8',
    '0x9965507d1a55bcc2695c58ba16fb37d819b0a4dc',
    '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266',
    'bc1q4qw42stdzjqs59xvlrlxr8526e3nunw7mp73te',
  ],
}

// Each row gives the old password, the one set today before migrating, and the one that must open
// the app in the end. Only the fourth row sets one beforehand. In the second and third the old
// password unlocks the old data but isn't kept for the app; in the last it is.
it.each([
  ['no password', undefined, undefined, today],
  ['one that is too short today', 'short', undefined, today],
  ['one that the lock page can’t take', 'pässword of then', undefined, today],
  ['one that differs from today’s', 'password of then', today, today],
  ['one that goes on', 'password of then', undefined, then],
])('moves all that is there, with %s', async (_case, v4password, v5password, opensApp) => {
  const stores = createStores()
  await writeV4Sample({ ...stores, v4password })
  const app = await openApp(stores)
  const { localDb, servicePassword, serviceV4Migration } = app
  if (v5password) await servicePassword.setPassword(v5password, EPasswordMode.PASSWORD)
  vi.spyOn(biologyAuthUtils, 'isSupportBiologyAuth').mockResolvedValue(true)
  expect(await serviceV4Migration.checkShouldMigrateV4OnMount()).toBe(true)

  expect(await migrate(app, v4password)).toMatchObject({ notMoved: [] })
  expect(await listMoved(app)).toEqual(v4password ? all : withoutSecrets)
  await localDb.verifyPassword({ password: opensApp })
  // Biometrics were on. Only who didn't set today's password here keeps them without being asked.
  expect((await settingsPersistAtom.get()).isBiologyAuthSwitchOn).toBe(opensApp === then)
  expect(await serviceV4Migration.checkShouldMigrateV4OnMount()).toBe(false)
})

it('moves what needs no password without the old one, and the rest once that is known', async () => {
  const v4password = 'password of then'
  const stores = createStores()
  await writeV4Sample({ ...stores, v4password })
  const app = await openApp(stores)
  const { serviceV4Migration } = app
  await serviceV4Migration.prepareMigration({ isAutoStartOnMount: true })
  // Only the key of the reason is compared, so other fields of the error may change freely.
  const reason = expect.objectContaining({ key: ETranslations.v4_migration_left_password })
  expect(await serviceV4Migration.startV4MigrationFlow()).toEqual({
    wallets: 1,
    accounts: 2,
    hasOldSecrets: true,
    notMoved: [
      { kind: 'wallet', name: 'Old wallet', reason },
      { kind: 'account', name: 'Old key', reason },
    ],
  })
  expect(await listMoved(app)).toEqual(withoutSecrets)
  // The partial run must not count as finished: the helper expects to be asked for the old
  // password again, and nothing may be left over this time.
  expect(await migrate(app, v4password)).toMatchObject({ notMoved: [] })
  // The device arrived in the first run and the wallet in the second, so wallets and names stand
  // in the order of arrival.
  expect(await listMoved(app)).toEqual({
    wallets: all.wallets.toReversed(),
    names: ['Old device account', 'Old savings', 'Old pocket'],
    addresses: all.addresses,
  })
})

it('moves phrases whose password only a finger knew, though nobody showed one at first', async () => {
  // These items belong to the platform and not to the stores created here, so both apps and sample
  // must use this same object.
  const { secureItems } = platform
  const stores = createStores()
  await writeV4Sample({ ...stores, v4password: 'password of then', secureItems })
  const app = await openApp(stores)
  const { servicePassword, serviceV4Migration } = app
  const showFinger = vi.spyOn(biologyAuthUtils, 'biologyAuthenticate')
  showFinger.mockResolvedValue({ success: false, error: 'user_cancel' })
  const prepare = () => serviceV4Migration.prepareMigration({ isAutoStartOnMount: true })
  expect(await serviceV4Migration.checkShouldMigrateV4OnMount()).toBe(true)
  // Both entries are turned into one string, so the plain password would be noticed at whatever
  // depth it was stored.
  expect(
    JSON.stringify([await secureItems.get('password'), await secureItems.get('v4Password')]),
  ).not.toContain('password of then')
  expect(await prepare()).toMatchObject({ isV4PasswordEqualToV5: false })
  // "Forgot it?"
  expect((await serviceV4Migration.startV4MigrationFlow()).notMoved).toHaveLength(2)
  // Today's password is now saved for biometrics, too. That must not cost the old one, which the
  // next prepare still has to find once a finger is shown.
  await servicePassword.saveBiologyAuthPassword(today)

  showFinger.mockResolvedValue({ success: true })
  expect(await prepare()).toMatchObject({ isV4PasswordEqualToV5: true })
  expect(await serviceV4Migration.startV4MigrationFlow()).toMatchObject({ notMoved: [] })
  expect((await listMoved(app)).addresses).toEqual(all.addresses)
  // Who has forgotten the old one chooses another.
  await app.localDb.verifyPassword({ password: today })
  // Once all has moved, the old password has no more use and must be gone from the secure items.
  expect(await secureItems.get('v4Password')).toBeUndefined()
})

it('keeps the app from locking only while data is moved', async () => {
  const stores = createStores()
  await writeV4Sample(stores)
  const { serviceV4Migration } = await openApp(stores)
  // The dialog counts as open during the whole test, so the different answers below can only come
  // from the running flow.
  await v4migrationAtom.set((state) => ({ ...state, isMigrationModalOpen: true }))
  const isHeld: boolean[] = []
  const look = async () => void isHeld.push(await serviceV4Migration.isAtMigrationPage())
  // Replaces one step of the flow with a look at the lock, which gives a sample from the middle of
  // the run. Together with the looks before and after, this makes false, true, false.
  vi.spyOn(serviceV4Migration.migrationDiscover, 'convertV4DiscoverToV5').mockImplementation(look)
  await serviceV4Migration.prepareMigration({ isAutoStartOnMount: true })
  await look()
  await serviceV4Migration.startV4MigrationFlow()
  await look()
  expect(isHeld).toEqual([false, true, false])
})

it('lists networks and nodes that the user had added, each token once', async () => {
  const stores = createStores()
  const { serviceV4Migration: withoutData } = await openApp(stores)
  expect(await withoutData.getV4CustomRpcUrls()).toBeUndefined()
  expect(await withoutData.getV4CustomNetworkIncludeTokens()).toBeUndefined()

  await writeV4Sample(stores)
  const { serviceV4Migration } = await openApp(stores)
  // URLs of one network are gathered under a single entry. A network without a known name, such as
  // `evm--4242`, is listed with its id in place of the name.
  expect(await serviceV4Migration.getV4CustomRpcUrls()).toEqual([
    {
      networkId: 'evm--1',
      networkName: 'Ethereum',
      rpcUrls: ['https://first.example/rpc', 'https://second.example/rpc'],
    },
    { networkId: 'evm--4242', networkName: 'evm--4242', rpcUrls: ['https://third.example/rpc'] },
  ])
  expect(await serviceV4Migration.getV4CustomNetworkIncludeTokens()).toEqual([
    {
      network: expect.objectContaining({ id: 'evm--31999', name: 'Old test network' }),
      tokens: [expect.objectContaining({ address: '0x5FbDB2315678afecb367f032d93F642f64180aa3' })],
    },
  ])
})

/** From the given write on nothing is stored any more, as if the app had been killed. */
function createDyingStores({ objectDatabase, appStorage }: Stores, writesLeft: number): Stores {
  // One counter serves the database and the key-value storage together. With 2 writes left, the
  // first two pass and the third throws, as does each one after it, because the counter stays
  // below zero.
  const spend = () => {
    writesLeft -= 1
    if (writesLeft < 0) throw new Error('The app is dead')
  }
  return {
    objectDatabase: {
      ...objectDatabase,
      open: async (options) => {
        const db = await objectDatabase.open(options)
        // The original must be taken before `write` is replaced below, or the new function would
        // call itself without end.
        const write = db.write.bind(db)
        db.write = async (callback) => {
          spend()
          return write(callback)
        }
        return db
      },
    },
    appStorage: {
      ...appStorage,
      setItem: async (...args) => {
        spend()
        await appStorage.setItem(...args)
      },
      // Several pairs count as one write: either the whole call goes through or none of it.
      multiSet: async (pairs) => {
        spend()
        await appStorage.multiSet(pairs)
      },
    },
  }
}

it.each([2, 5, 11])('has all of it once after a run that was killed at write %i', async (writes) => {
  const v4password = 'password of then'
  const stores = createStores()
  await writeV4Sample({ ...stores, v4password })
  const { servicePassword } = await openApp(stores)
  // Set through the ordinary stores, so that it uses up none of the counted writes. The count
  // begins when the dying app is opened.
  await servicePassword.setPassword(today, EPasswordMode.PASSWORD)
  // The outcome of this run is not looked at, but it must not reject: failed writes have to end up
  // inside the flow's result.
  await migrate(await openApp(createDyingStores(stores, writes)), v4password)
  const app = await openApp(stores)
  // The second run reports the full 2 and 6 however much the first had stored, and the lists below
  // show that nothing is there twice.
  expect(await migrate(app, v4password)).toMatchObject({ wallets: 2, accounts: 6, notMoved: [] })
  expect(await listMoved(app)).toEqual(all)
})

it('moves once more what was lost with this version’s wallets, also beside a new wallet of the same id', async () => {
  const v4password = 'password of then'
  const stores = createStores()
  await writeV4Sample({ ...stores, v4password })
  const { localDb, servicePassword } = await openApp(stores)
  await servicePassword.setPassword(today, EPasswordMode.PASSWORD)
  await migrate(await openApp(stores), v4password)
  ;(await localDb.ready).close()
  // Only the database with today's wallets is removed. The old data and whatever else the first
  // run stored remain, and must not keep the migration from being offered again.
  await stores.objectDatabase.remove({ name: LOCAL_DB_NAME })

  const app = await openApp(stores)
  const { serviceAccount, serviceApp, serviceV4Migration } = app
  await serviceApp.acceptLostWallets()
  expect(await serviceV4Migration.checkShouldMigrateV4OnMount()).toBe(true)
  await app.servicePassword.setPassword(today, EPasswordMode.PASSWORD)
  const mnemonic = await encodeSensitiveTextAsync({ text: `${'abandon '.repeat(11)}about` })
  // Created before the second migration, so that the moved wallets meet a record that is already
  // there and must neither replace it nor be skipped.
  await serviceAccount.createHDWallet({ mnemonic, name: 'New wallet' })
  expect(await migrate(app, v4password)).toMatchObject({ notMoved: [] })
  const { wallets, addresses } = await listMoved(app)
  // Names are left out here. The new wallet comes first, and the addresses are exactly those of a
  // full move.
  expect({ wallets, addresses }).toEqual({
    wallets: ['New wallet', ...all.wallets],
    addresses: all.addresses,
  })
})
