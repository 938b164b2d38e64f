/*
 * Reads the old data through `V4DbHubs`, over stores that live in memory. The database tests fill
 * them with `writeV4Sample` without a password, so there are neither phrase wallets nor
 * credentials. The last test writes the state of the screens by hand, to have it in both forms and
 * partly broken.
 */
import { expect, it } from 'vitest'
import { createMemoryKeyValueStorage } from '@platform/memory/keyValueStorage'
import { createMemoryObjectDatabase } from '@platform/memory/objectDatabase'
import { writeV4Sample } from './sample/writeV4Sample'
import { V4DbHubs } from './v4dbHubs'
import { V4_STATE_KEY } from './V4StateDb'

/**
 * New for each test. Where data is written first, the same pair must go to the writer and to the
 * hubs, as it is all that they share.
 */
const createStores = () => ({
  objectDatabase: createMemoryObjectDatabase(),
  appStorage: createMemoryKeyValueStorage(),
})

it('makes nothing where there is no old data', async () => {
  const hubs = new V4DbHubs(createStores())
  // This comes before the question whether the database exists, so the next line also shows that a
  // failed reading doesn't create one.
  await expect(hubs.v4localDb.isPasswordSet()).rejects.toThrow('no data of the previous version')
  expect(await hubs.v4localDbExists()).toBe(false)
  expect(await hubs.v4stateDb.stateData).toBeUndefined()
  expect(await hubs.v4simpleDb.serverNetworks.getServerNetworks()).toEqual([])
})

it('reads what the previous version left, until the app is reset', async () => {
  const stores = createStores()
  await writeV4Sample(stores)
  const hubs = new V4DbHubs(stores)
  const { v4localDb } = hubs
  expect(await hubs.v4localDbExists()).toBe(true)
  // Without a password the context holds the default text unencrypted.
  expect(await v4localDb.isPasswordSet()).toBe(false)

  // The answer keeps the order of the ids and has null for one without a record, while
  // `getRecordById` below throws for it.
  const networks = await v4localDb.getAllRecords({ name: 'Network', ids: ['evm--1', 'evm--2'] })
  expect(networks.records).toEqual([expect.objectContaining({ name: 'Ethereum' }), null])
  // The keys themselves must be absent. One that holds undefined would fail here, too.
  for (const field of ['preset', 'curve', 'explorerURL'])
    expect(networks.records[0]).not.toHaveProperty(field)
  const external = await v4localDb.getRecordById({ name: 'Wallet', id: 'external' })
  expect(external).toMatchObject({ accounts: [], nextAccountIds: {}, backuped: false })
  await expect(v4localDb.getRecordById({ name: 'Wallet', id: 'hd-1' })).rejects.toThrow('no record')

  await hubs.reset()
  expect(await hubs.v4localDbExists()).toBe(false)
})

it('finds what is to be changed by id and by pair', async () => {
  const stores = createStores()
  await writeV4Sample(stores)
  const { v4localDb } = new V4DbHubs(stores)
  const name = 'Wallet' as const
  await (
    await v4localDb.readyDb
  ).withTransaction(async (tx) => {
    const pair = await v4localDb.txGetRecordById({ tx, name, id: 'imported' })
    // One wallet is named by id and one by its pair, and 'missing' has no record.
    const selection = { tx, name, ids: ['watching', 'missing'], recordPairs: [pair] }
    const updater = (wallet: { name: string }) => (wallet.name += '!')
    // This refusal must come before anything is changed. Otherwise 'watching' would get its mark
    // twice and end as 'watching!!' below.
    await expect(v4localDb.txUpdateRecords({ ...selection, updater })).rejects.toThrow('no record "missing"')
    await v4localDb.txUpdateRecords({ ...selection, ignoreNotFound: true, updater })
    // With neither ids nor pairs the call is refused, and is not taken as meaning the whole store.
    await expect(v4localDb.txRemoveRecords({ tx, name })).rejects.toThrow('both not found')
  })
  const { records } = await v4localDb.getAllRecords({ name })
  expect(records.map((wallet) => wallet?.name)).toEqual(['imported!', 'watching!', 'external', 'Old device'])
})

const bookmarks = { bookmarks: [{ url: 'https://example.org' }] }

it.each([
  ['an object of objects', { discover: bookmarks, settings: { theme: 'dark' } }],
  ['texts within a text', { discover: JSON.stringify(bookmarks), settings: '{"theme":"dark"}' }],
])('reads the state of the screens as %s, but for what is broken', async (_form, slices) => {
  const stores = createStores()
  // The text of `contacts` is cut off and can't be parsed. Only that slice may be lost, and the
  // others must come out alike from both forms.
  await stores.appStorage.setItem(V4_STATE_KEY, JSON.stringify({ ...slices, contacts: '{"items":' }))
  expect(await new V4DbHubs(stores).v4stateDb.stateData).toEqual({
    discover: bookmarks,
    settings: { theme: 'dark' },
  })
})
