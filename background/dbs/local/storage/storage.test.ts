/*
 * Exercises the local database on an in-memory object database: adding, updating, removing,
 * paging, resetting, handing over to a second instance, and failures while opening or writing.
 * Each test builds its own storage, mostly through createDbWithCredentials, whose read joins the
 * stored credentials into one string, so a single comparison shows both content and order. The
 * reset state and the event bus are shared between tests, so a test that touches them has to put
 * them back.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { createMemoryObjectDatabase } from '@platform/memory/objectDatabase'
import { ObjectDatabaseError } from '@platform/objectDatabase/ObjectDatabaseError'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { appResetState } from '@shared/storage/appResetState'
import { createLocalDb } from '../createLocalDb'
import { EIndexedDBBucketNames } from '../records/EIndexedDBBucketNames'

const bucket = EIndexedDBBucketNames.account

async function createDbWithCredentials() {
  // Handed back as well, so that a test can open a second local database on the same storage.
  const objectDatabase = createMemoryObjectDatabase()
  const localDb = createLocalDb({ objectDatabase })
  const records = ['a', 'b', 'c'].map((id) => ({ id, credential: id }))
  await localDb.withTransaction(bucket, (tx) => localDb.txAddRecords({ tx, name: 'Credential', records }))
  const read = async () => {
    const all = await localDb.getAllRecords({ name: 'Credential' })
    return all.records.map(({ credential }) => credential).join()
  }
  return { objectDatabase, localDb, read }
}

test('adds what is new, skips what exists, and stores nothing of a failed transaction', async () => {
  const { localDb, read } = await createDbWithCredentials()
  const records = [
    { id: 'a', credential: 'again' },
    { id: 'd', credential: 'd' },
  ]
  // Both runs make the same two calls; skipIfExists alone decides whether the existing 'a' ends
  // the transaction or is passed over.
  const add = (skipIfExists: boolean) =>
    localDb.withTransaction(bucket, (tx) => {
      // Succeeds before the second call meets 'a', so a missing 'e' afterwards shows that the
      // whole transaction was undone, not just the failing call.
      localDb.txAddRecords({ tx, name: 'Credential', records: [{ id: 'e', credential: 'e' }] })
      return localDb.txAddRecords({ tx, name: 'Credential', records, skipIfExists })
    })
  await expect(add(false)).rejects.toMatchObject({ code: 'duplicateId' })
  expect(await read()).toBe('a,b,c')
  // The counts are those of the second call: 'a' is skipped and 'd' added. The 'e' of the first
  // call is stored but not counted here.
  expect(await add(true)).toEqual({ added: 1, skipped: 1, addedIds: ['d'] })
  expect(await read()).toBe('a,b,c,e,d')
})

test('updates and removes by id and by pair', async () => {
  const { localDb, read } = await createDbWithCredentials()
  const seen: string[] = []
  await localDb.withTransaction(bucket, async (tx) => {
    // The id '-' matches nothing. It still takes its place in both lists, as null in records, so
    // results line up with the ids that were asked for.
    const { recordPairs, records } = localDb.txGetRecordsByIds({
      tx,
      name: 'Credential',
      ids: ['a', '-', 'b'],
    })
    expect(records).toEqual([{ id: 'a', credential: 'a' }, null, { id: 'b', credential: 'b' }])
    await localDb.txUpdateRecords({
      tx,
      name: 'Credential',
      ids: ['b', '-'],
      recordPairs,
      ignoreNotFound: true,
      // Ids come before pairs. The ids give b and nothing, the pairs give a, nothing and b, so the
      // updater sees b, a, b. The second visit to b works on the already changed object, which
      // makes 'b!!'.
      updater: (record) => {
        seen.push(record.id)
        return Object.assign(record, { credential: `${record.credential}!` })
      },
    })
    // The records are copies, so the update of the live object, now 'a!', doesn't show in them.
    expect(records[0]?.credential).toBe('a')
    localDb.txRemoveRecords({ tx, name: 'Credential', ids: ['c'] })
  })
  expect(seen).toEqual(['b', 'a', 'b'])
  expect(await read()).toBe('a!,b!!')

  const remove = (ids?: string[]) =>
    localDb.withTransaction(bucket, (tx) => localDb.txRemoveRecords({ tx, name: 'Credential', ids }))
  // The 'c' went with the transaction above. Without ignoreNotFound a missing id is an error.
  await expect(remove(['c'])).rejects.toMatchObject({ className: 'LocalDBRecordNotFoundError' })
  await expect(remove()).rejects.toThrow('ids and recordPairs both not found')
})

test('a failed update waits for the others, then all are undone', async () => {
  const { localDb, read } = await createDbWithCredentials()
  let ended = 0
  const failed = localDb.withTransaction(bucket, (tx) =>
    localDb.txUpdateRecords({
      tx,
      name: 'Credential',
      ids: ['a', 'b', 'c'],
      // For 'a' the updater fails at once by returning another object, while 'b' and 'c' still
      // wait on their timers.
      updater: async (record) => {
        // A copy would be lost without a word.
        if (record.id === 'a') return { ...record, credential: 'x' }
        await new Promise((resolve) => setTimeout(resolve, 5))
        ended += 1
        return Object.assign(record, { credential: 'x' })
      },
    }),
  )
  await expect(failed).rejects.toThrow('newRecord is not a Relam.Object')
  // Both slow updaters finished before the rejection came out. Had the update rejected at the
  // first failure, ended would still be 0 here.
  expect(ended).toBe(2)
  expect(await read()).toBe('a,b,c')
})

test('reads signature records in pages, newest first, and other stores whole', async () => {
  const { localDb } = await createDbWithCredentials()
  // The ids are the positions in the list: '0' and '3' share the time 3, '2' has 2 and '1' has 1.
  const sites = [3, 1, 2, 3].map((createdAt, index) => ({ id: `${index}`, url: '', createdAt }))
  await localDb.withTransaction(EIndexedDBBucketNames.archive, (tx) =>
    localDb.txAddRecords({ tx, name: 'ConnectedSite', records: sites }),
  )
  const page = await localDb.getAllRecords({ name: 'ConnectedSite', offset: 0, limit: 3 })
  // Of two records with the same time the one added later comes first, hence '3' before '0'. The
  // limit of 3 cuts off '1', the oldest.
  expect(page.records.map(({ id }) => id)).toEqual(['3', '0', '2'])
  // Without an offset the limit has no effect, and the records come in the order they were added.
  const all = await localDb.getAllRecords({ name: 'ConnectedSite', limit: 3 })
  expect(all.records.map(({ id }) => id)).toEqual(['0', '1', '2', '3'])
  // Wallets aren't paged: all three that a new database holds come back in spite of the limit of
  // 1.
  expect((await localDb.getAllRecords({ name: 'Wallet', offset: 0, limit: 1 })).records).toHaveLength(3)

  await localDb.clearRecords({ name: 'ConnectedSite' })
  expect(await localDb.getRecordsCount({ name: 'ConnectedSite' })).toEqual({ count: 0 })
})

test('a read-only transaction waits for no write and writes nothing', async () => {
  const { localDb } = await createDbWithCredentials()
  let endWrite = () => {}
  // Keeps a write transaction open until endWrite is called.
  const writing = localDb.withTransaction(bucket, () => new Promise<void>((resolve) => (endWrite = resolve)))
  const read = localDb.withTransaction(
    bucket,
    (tx) => {
      expect(localDb.txGetRecordIds({ tx, name: 'Credential' })).toEqual(['a', 'b', 'c'])
      localDb.txRemoveRecords({ tx, name: 'Credential', ids: ['a'] })
    },
    { readOnly: true },
  )
  // Awaited while the write is still open. If reading had to queue behind it, this line would
  // never finish. The message also proves that the ids were read first, since a failed expectation
  // in there would reject with another one.
  await expect(read).rejects.toThrow('can not write')
  endWrite()
  await writing
})

test('nothing new is stored while the app is being reset, and nothing is left after it', async () => {
  const { objectDatabase, localDb } = await createDbWithCredentials()
  // This state belongs to the whole app, not to this database, so the finally block must end it
  // even when an expectation fails; otherwise later tests couldn't add or update records.
  appResetState.startResetting()
  try {
    const records = [{ id: 'd', credential: 'd' }]
    const add = localDb.withTransaction(bucket, (tx) =>
      localDb.txAddRecords({ tx, name: 'Credential', records }),
    )
    await expect(add).rejects.toThrow('Cannot perform operation while resetting')
    await localDb.reset()
  } finally {
    appResetState.endResetting()
  }
  const afterRestart = createLocalDb({ objectDatabase })
  expect(await afterRestart.getRecordsCount({ name: 'Credential' })).toEqual({ count: 0 })
  // The credentials are gone, but the three wallets of a new database are there again.
  expect(await afterRestart.getRecordsCount({ name: 'Wallet' })).toEqual({ count: 3 })
})

test('a second tab can take the data over', async () => {
  const { objectDatabase, localDb } = await createDbWithCredentials()
  const secondTab = createLocalDb({ objectDatabase })
  await secondTab.takeOver()
  expect((await secondTab.getCredential('a')).credential).toBe('a')
  // The first instance is still open, but its writes are refused from now on.
  await expect(localDb.clearRecords({ name: 'Credential' })).rejects.toMatchObject({ code: 'takenOver' })
})

test('a database that failed to open is opened by the next call', async () => {
  const port = createMemoryObjectDatabase()
  const failures = ['The disk is busy', 'The disk is full']
  const localDb = createLocalDb({
    objectDatabase: {
      ...port,
      // Each call uses up one failure. The first throws instead of opening, the second opens a
      // database whose writes reject, and the third finds the list empty and returns a working
      // one.
      open: async (options) => {
        if (failures.length === 2) throw new Error(failures.shift())
        const db = await port.open(options)
        const failure = failures.shift()
        if (failure) db.write = () => Promise.reject(new Error(failure))
        return db
      },
    },
  })
  await expect(localDb.getContext()).rejects.toThrow('The disk is busy')
  await expect(localDb.getContext()).rejects.toThrow('The disk is full')
  expect(await localDb.isPasswordSet()).toBe(false)
})

test('the user hears of a full disk, whichever operation meets it', async () => {
  const port = createMemoryObjectDatabase()
  let isFull = false
  const localDb = createLocalDb({
    objectDatabase: {
      ...port,
      open: async (options) => {
        const db = await port.open(options)
        // Taken before write is replaced, and bound because it is later called without its object.
        const write = db.write.bind(db)
        db.write = async (callback) => {
          if (isFull) throw new ObjectDatabaseError('storageFull', 'No room')
          return write(callback)
        }
        return db
      },
    },
  })
  // Opens the database while there is still room, so that the failure below belongs to the update
  // and not to the opening.
  await localDb.getBackupUUID()
  const warn = vi.fn()
  appEventBus.on(EAppEventBusNames.ShowSystemDiskFullWarning, warn)
  // Runs even when an expectation fails, so the listener doesn't stay on the shared bus.
  onTestFinished(() => appEventBus.off(EAppEventBusNames.ShowSystemDiskFullWarning, warn))
  isFull = true
  const move = localDb.updateWalletOrder({ walletId: 'watching', walletOrder: 1 })
  // The storage error arrives as the cause of another error, yet the warning was sent exactly
  // once.
  await expect(move).rejects.toMatchObject({ cause: { code: 'storageFull' } })
  expect(warn).toHaveBeenCalledOnce()
})
