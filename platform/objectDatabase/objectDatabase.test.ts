/*
 * Exercises the object database on a fake IndexedDB. Many tests start from `openWithWallet`, which
 * stores the wallet `w1`, and then look at both the open database and a reopened one, so that
 * memory and disk are held to the same result. The tests about erased storage, archives and untold
 * tabs build their own factory and locks instead, to let several databases share one disk.
 */
import { IDBFactory, IDBObjectStore } from 'fake-indexeddb'
import { expect, test, vi } from 'vitest'
import { createMemoryObjectDatabase } from '../memory/objectDatabase'
import { createMemoryLocks } from '../memory/objectDatabaseLocks'
import type { ObjectDatabaseOptions } from '../ports/objectDatabase'
import { openObjectDatabase } from './openObjectDatabase'

/**
 * `declare` gives the fields a type without creating properties. Records get this class through
 * its prototype and not its constructor, which is how the `label` getter works on them.
 */
class Wallet {
  declare id: string
  declare name: string
  declare hash?: string
  declare order?: number
  declare backedUp: boolean
  declare accounts: string[]
  declare nextIds: Record<string, number>

  get label() {
    return `${this.name} (${this.accounts.length})`
  }
}

interface Stores {
  Wallet: Wallet
  Credential: { id: string; credential: string }
}

/**
 * The list and dictionary fields need no default here: they start as `[]` and `{}` by their type.
 */
const options: ObjectDatabaseOptions<Stores> = {
  name: 'test',
  version: 1,
  stores: {
    Wallet: {
      prototype: Wallet.prototype,
      fields: {
        id: { type: 'text' },
        name: { type: 'text' },
        hash: { type: 'text', optional: true },
        order: { type: 'float', optional: true },
        backedUp: { type: 'boolean', default: false },
        accounts: { type: 'textList' },
        nextIds: { type: 'integerDictionary' },
      },
    },
    Credential: { fields: { id: { type: 'text' }, credential: { type: 'text' } } },
  },
}

async function openWithWallet() {
  const port = createMemoryObjectDatabase()
  const database = await port.open(options)
  await database.write((tx) => {
    // `backedUp` and `accounts` are left out on purpose, so that the defaults have something to
    // fill.
    tx.add({ store: 'Wallet', record: { id: 'w1', name: 'One', nextIds: { account: 0 } } })
  })
  /** What a fresh start finds on disk. */
  const reopen = () => {
    // Closing gives the ownership back. Without it, the next open would be refused as `inUse`.
    database.close()
    return port.open(options)
  }
  return { port, database, reopen }
}

/**
 * Stands for real asynchronous work inside a transaction. A plain IndexedDB transaction commits
 * itself during such a wait, so the tests that await this show that a write callback may take its
 * time.
 */
async function encrypt(text: string) {
  const key = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt'])
  const data = await crypto.subtle.encrypt(
    { name: 'AES-GCM', iv: new Uint8Array(12) },
    key,
    Buffer.from(text),
  )
  return Buffer.from(data).toString('hex')
}

test('stores what was written, in the order of adding, with defaults and the class of the store', async () => {
  const { database, reopen } = await openWithWallet()
  await database.write(async (tx) => {
    tx.add({ store: 'Wallet', record: { id: 'b', name: 'Later', hash: 'x' } })
    tx.add({ store: 'Wallet', record: { id: 'a', name: 'Last' } })
    tx.add({ store: 'Credential', record: { id: 'w1', credential: await encrypt('seed') } })
    // The ids come in the order of adding, `b` before `a`, and the transaction already sees its
    // own additions.
    expect(tx.getIds({ store: 'Wallet' })).toEqual(['w1', 'b', 'a'])
  })
  await database.write((tx) => {
    const wallet = tx.get({ store: 'Wallet', id: 'w1' })
    // A record from `get` may be changed in place, even inside a nested list. No call is needed to
    // save it.
    wallet?.accounts.push('account')
    const later = tx.get({ store: 'Wallet', id: 'b' })
    if (later) later.hash = undefined
    expect(tx.remove({ store: 'Credential', id: 'w1' })).toBe(true)
    expect(tx.remove({ store: 'Credential', id: 'w1' })).toBe(false)
  })

  // The array is built before the first round, so `database` is already closed when its turn
  // comes: it still answers reads from memory.
  for (const current of [database, await reopen()]) {
    const wallets = current.getAll({ store: 'Wallet' })
    expect(wallets.map((wallet) => wallet.label)).toEqual(['One (1)', 'Later (0)', 'Last (0)'])
    expect({ ...wallets[1] }).toEqual({ id: 'b', name: 'Later', backedUp: false, accounts: [], nextIds: {} })
    // `toEqual` treats a key that holds `undefined` like a missing one, so the absence of `hash`
    // needs a check of its own.
    expect('hash' in wallets[1]).toBe(false)
    expect(current.count({ store: 'Credential' })).toBe(0)
    // Records read outside a transaction are frozen down to their lists, and `push` on a frozen
    // array throws.
    expect(() => wallets[0].accounts.push('stray')).toThrow(TypeError)
  }
})

test('a throw after an awaited encryption leaves nothing behind', async () => {
  const { database, reopen } = await openWithWallet()
  const error = new Error('device unplugged')
  const failed = database.write(async (tx) => {
    tx.add({ store: 'Credential', record: { id: 'w2', credential: await encrypt('seed') } })
    const wallet = tx.get({ store: 'Wallet', id: 'w1' })
    // Changes a nested dictionary of a record that is removed right after. Both must be undone,
    // which also shows that the draft doesn't share `nextIds` with the stored record.
    if (wallet) wallet.nextIds.account = 7
    tx.remove({ store: 'Wallet', id: 'w1' })
    await encrypt('more')
    throw error
  })
  // The callback's own error comes through as the same object, not wrapped in another one.
  await expect(failed).rejects.toBe(error)
  for (const current of [database, await reopen()]) {
    expect(current.get({ store: 'Wallet', id: 'w1' })?.nextIds).toEqual({ account: 0 })
    expect(current.count({ store: 'Credential' })).toBe(0)
  }
})

test('fifty concurrent increments give fifty', async () => {
  const { database, reopen } = await openWithWallet()
  const increment = () =>
    database.write(async (tx) => {
      // Each increment reads before its wait and writes after it. If two callbacks overlapped,
      // both could read 0 and both write 1, and a step would be lost. Fifty comes out only if each
      // callback starts after the one before it has finished.
      const wallet = tx.get({ store: 'Wallet', id: 'w1' })
      const before = wallet?.nextIds.account ?? 0
      await encrypt('wait')
      if (wallet) wallet.nextIds.account = before + 1
    })
  await Promise.all(Array.from({ length: 50 }, increment))
  expect(database.get({ store: 'Wallet', id: 'w1' })?.nextIds.account).toBe(50)
  expect((await reopen()).get({ store: 'Wallet', id: 'w1' })?.nextIds.account).toBe(50)
})

test.each([
  ['a missing field', { id: 'x' }, 'invalidRecord'],
  ['a wrong type', { id: 'x', name: 'X', order: Number.NaN }, 'invalidRecord'],
  [
    'a class object as a dictionary',
    { id: 'x', name: 'X', nextIds: Object(new Map([['account', 1]])) },
    'invalidRecord',
  ],
  ['a field that no one declared', Object.assign({ id: 'x', name: 'X' }, { nmae: 'Y' }), 'invalidRecord'],
  ['an id that exists', { id: 'w1', name: 'X' }, 'duplicateId'],
])('refuses %s', async (_, record, code) => {
  const { database } = await openWithWallet()
  // `void` drops the record that `add` returns, as the test only cares about the refusal.
  const written = database.write((tx) => void tx.add({ store: 'Wallet', record }))
  await expect(written).rejects.toMatchObject({ code })
  expect(database.getAll({ store: 'Wallet' }).map(({ name }) => name)).toEqual(['One'])
})

test('an unstorable value at commit leaves memory and disk as they were', async () => {
  const { database, reopen } = await openWithWallet()
  // Changes one record and adds another, so that the commit has two records to put.
  const addTwo = () =>
    database.write((tx) => {
      const wallet = tx.get({ store: 'Wallet', id: 'w1' })
      if (wallet) wallet.name = 'Changed'
      return tx.add({ store: 'Wallet', record: { id: 'w2', name: 'Two' } })
    })

  const wrongType = database.write((tx) => {
    tx.add({ store: 'Wallet', record: { id: 'w2', name: 'Two' } })
    // The assignment gets past the type checker, and the record it spoils is not the one being
    // added. The valid `w2` of the same transaction must not survive either.
    Object.assign(tx.get({ store: 'Wallet', id: 'w1' }) ?? {}, { name: () => 'One' })
  })
  await expect(wrongType).rejects.toMatchObject({ code: 'invalidRecord' })

  // The disk refuses the second of two records.
  const put = IDBObjectStore.prototype.put
  for (const [cause, code] of [
    ['DataCloneError', 'storageFailed'],
    ['QuotaExceededError', 'storageFull'],
  ]) {
    let puts = 0
    // A `function` rather than an arrow, because the real `put` has to be called on the store that
    // the spy was called on.
    const spy = vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(function (
      this: IDBObjectStore,
      ...args
    ) {
      puts += 1
      // The first `put` has already gone through by now, so the commit must take it back. The
      // count starts at zero for each cause.
      if (puts === 2) throw new DOMException('refused', cause)
      return put.apply(this, args)
    })
    await expect(addTwo()).rejects.toMatchObject({ code })
    spy.mockRestore()
  }

  // Neither the new name nor `w2` may be visible after three failed writes. The same goes for the
  // disk below.
  expect(database.getAll({ store: 'Wallet' }).map(({ name }) => name)).toEqual(['One'])
  const reopened = await reopen()
  expect(reopened.getAll({ store: 'Wallet' }).map(({ name }) => name)).toEqual(['One'])
})

test('work that outlives its transaction fails instead of getting lost', async () => {
  const { database } = await openWithWallet()
  // Lets the transaction and a record of it escape from the callback, to use them after the
  // commit.
  const { tx, wallet } = await database.write((open) => ({
    tx: open,
    wallet: open.get({ store: 'Wallet', id: 'w1' }),
  }))
  expect(() => tx.remove({ store: 'Wallet', id: 'w1' })).toThrow(/has ended/)
  // `Object.assign` throws on a frozen target. Had the wallet been missing, the empty object would
  // take the name without an error and the test would fail.
  expect(() => Object.assign(wallet ?? {}, { name: 'Late' })).toThrow(TypeError)
})

test('a version upgrade keeps the data, a failed one the old version, and an older app is refused', async () => {
  const { port, database } = await openWithWallet()
  database.close()
  const { Wallet: walletSchema, Credential } = options.stores
  // The next schema drops `hash` and gains `xfp`, which tests a removed and an added field in one
  // upgrade.
  const { hash: _dropped, ...kept } = walletSchema.fields
  const next: ObjectDatabaseOptions<Stores & { Site: { id: string } }> = {
    name: options.name,
    version: 2,
    stores: {
      Wallet: { ...walletSchema, fields: { ...kept, xfp: { type: 'text', default: 'none' } } },
      Credential,
      Site: { fields: { id: { type: 'text' } } },
    },
  }

  // Deleting a required field makes `upgradeRows` throw before `replace` is called, so the disk
  // keeps version 1. The failed open also has to release its ownership, or the next one would be
  // refused.
  const failing = port.open({ ...next, migrate: ({ stores }) => void delete stores.Wallet[0].name })
  await expect(failing).rejects.toMatchObject({ code: 'invalidRecord' })
  const unchanged = await port.open(options)
  expect(unchanged.get({ store: 'Wallet', id: 'w1' })?.name).toBe('One')
  unchanged.close()

  const upgraded = await port.open({
    ...next,
    migrate: async ({ fromVersion, stores }) => {
      stores.Wallet[0].name = `${String(stores.Wallet[0].name)} of version ${fromVersion}`
      // No credential was stored, so `stores` has no such key yet. A migration may set the whole
      // list itself, and may await while doing so.
      stores.Credential = [{ id: 'w1', credential: await encrypt('seed') }]
    },
  })
  // `One` became `One of version 1` through `migrate`, while `xfp` got its value from the schema's
  // default.
  expect(upgraded.get({ store: 'Wallet', id: 'w1' })).toMatchObject({ name: 'One of version 1', xfp: 'none' })
  await upgraded.write((tx) => void tx.add({ store: 'Site', record: { id: 's' } }))
  upgraded.close()

  await expect(port.open(options)).rejects.toMatchObject({ code: 'newerVersion' })
  // Opens with the version that is stored, so nothing is migrated and the counts show what the
  // upgrade and the later write left on disk.
  const again = await port.open(next)
  expect([
    again.count({ store: 'Wallet' }),
    again.count({ store: 'Credential' }),
    again.count({ store: 'Site' }),
  ]).toEqual([1, 1, 1])
})

test('a second tab is refused until it takes over; the first one is told and never writes again', async () => {
  const { port, database: first } = await openWithWallet()
  await expect(port.open(options)).rejects.toMatchObject({ code: 'inUse' })

  const told = vi.fn()
  first.onLost(told)
  let finishEncryption = () => {}
  const running = first.write(async (tx) => {
    // Holds the callback open until the test calls `finishEncryption`, so that the takeover surely
    // happens in the middle of the write.
    await new Promise<void>((resolve) => {
      finishEncryption = resolve
    })
    tx.remove({ store: 'Wallet', id: 'w1' })
  })
  // The expectation is attached before the write can fail, as a rejection without a handler would
  // be reported as an error of its own.
  const refused = expect(running).rejects.toMatchObject({ code: 'takenOver' })

  const second = await port.open({ ...options, takeOver: true })
  // Only now does the callback go on to its `remove`, when the ownership is already gone.
  finishEncryption()
  await refused
  expect(told.mock.calls).toEqual([['takenOver']])
  await expect(first.write(() => undefined)).rejects.toMatchObject({ code: 'takenOver' })
  // The first tab can still read what it had in memory, and `w1` is still there.
  expect(first.count({ store: 'Wallet' })).toBe(1)

  await second.write((tx) => void tx.add({ store: 'Wallet', record: { id: 'w2', name: 'Two' } }))
  expect(second.getIds({ store: 'Wallet' })).toEqual(['w1', 'w2'])
})

test('a tab that was not told yet can write nothing either', async () => {
  const factory = new IDBFactory()
  // These locks grant each request at once and never reject, so `onTakenOver` is not called and
  // both databases believe they are the owner.
  const untold = {
    request: async (_name: string, _options: object, callback: () => Promise<void>) => callback(),
  }
  const open = () => openObjectDatabase({ factory, locks: untold, options })
  const first = await open()
  const second = await open()
  const add = { store: 'Wallet', record: { id: 'w1', name: 'One' } } as const
  // With no word from the locks, the first database has to learn from the storage that another one
  // claimed it after.
  await expect(first.write((tx) => tx.add(add))).rejects.toMatchObject({ code: 'takenOver' })
  await second.write((tx) => tx.add(add))
  // The refused record must not stay in the first one's memory either, hence 0 and 1.
  expect([first.count({ store: 'Wallet' }), second.count({ store: 'Wallet' })]).toEqual([0, 1])
})

test('what somebody else erased is stored again from memory', async () => {
  const factory = new IDBFactory()
  // Each open gets its own locks, so the databases here don't compete for the ownership and meet
  // only on the disk.
  const open = () => openObjectDatabase({ factory, locks: createMemoryLocks(), options })
  const database = await open()
  const add = (id: string) =>
    database.write((tx) => void tx.add({ store: 'Wallet', record: { id, name: id } }))
  await add('w1')
  await add('w2')
  // Deletes the database behind its owner's back, and resolves when the owner reports the loss.
  const erase = () =>
    new Promise<void>((resolve) => {
      const lost = database.onLost(() => resolve())
      factory.deleteDatabase(options.name).onerror = lost
    })
  // Done twice, to show that storage that was restored once can be lost and restored again.
  for (const id of ['w3', 'w4']) {
    await erase()
    // The refused `add` leaves nothing in memory: otherwise the same id would be a duplicate a few
    // lines below.
    await expect(add(id)).rejects.toMatchObject({ code: 'closed' })
    expect(await database.storeAgain()).toEqual({ wasErased: true })
    await add(id)
  }
  const other = await open()
  expect(other.getIds({ store: 'Wallet' })).toEqual(['w1', 'w2', 'w3', 'w4'])

  // Whoever has it now keeps it.
  await expect(database.storeAgain()).rejects.toMatchObject({ code: 'takenOver' })
  // The refused `storeAgain` has not disturbed the new owner, which can still write.
  await other.write((tx) => void tx.remove({ store: 'Wallet', id: 'w1' }))
  expect((await open()).getIds({ store: 'Wallet' })).toEqual(['w2', 'w3', 'w4'])
})

test('an archive stays on disk, where also those records are found that an earlier version kept in memory', async () => {
  type Note = { id: string; createdAt: number }
  const factory = new IDBFactory()
  const open = async ({ isArchive }: { isArchive: boolean }) => {
    const fields = { id: { type: 'text' }, createdAt: { type: 'integer' } } as const
    // The version stays 1 for both kinds of `Note`, so no upgrade runs between them and the
    // archive has to find the rows where the earlier database put them.
    const stores = { ...options.stores, Note: { isArchive, fields } }
    return openObjectDatabase<Stores & { Note: Note }>({
      factory,
      locks: createMemoryLocks(),
      options: { ...options, stores },
    })
  }
  const add = (database: Awaited<ReturnType<typeof open>>, times: Record<string, number>) =>
    database.write((tx) => {
      // Each batch also adds a wallet named after its notes, such as `of b,a`. It shows whether an
      // archive and a store in memory succeed or fail together.
      const wallet = { id: `of ${Object.keys(times).join()}`, name: '' }
      tx.add({ store: 'Wallet', record: wallet })
      for (const [id, createdAt] of Object.entries(times))
        tx.add({ store: 'Note', record: { id, createdAt } })
    })
  const earlier = await open({ isArchive: false })
  await add(earlier, { b: 3, a: 1 })
  earlier.close()

  const getAll = vi.spyOn(IDBObjectStore.prototype, 'getAll')
  const database = await open({ isArchive: true })
  // Each result is a request whose rows can be read by now, since the open has awaited them. Only
  // the wallet's row may be among them: notes are not loaded at the start.
  const readAtStart = getAll.mock.results.flatMap(({ value }) => value.result)
  getAll.mockRestore()
  expect(readAtStart.map(({ store }) => store)).toEqual(['Wallet'])

  const read = async (selection?: object) =>
    (await database.readArchive({ store: 'Note', ...selection })).map(({ id }) => id).join()
  const newest = { page: { limit: 9, offset: 0 } }
  // A page goes from the newest to the oldest by `createdAt`: `b` has 3 and `a` has 1.
  expect(await read(newest)).toBe('b,a')
  await add(database, { d: 2, c: 3 })
  expect(await read(newest)).toBe('c,b,d,a')
  // Of `c,b,d,a`, an offset of 1 skips `c` and a limit of 2 takes `b` and `d`.
  expect(await read({ page: { limit: 2, offset: 1 } })).toBe('b,d')
  // Without a page the notes come in the order of adding. With `ids` they come in the order asked
  // for, and the unknown `-` is left out.
  expect([await read(), await read({ ids: ['d', '-', 'a'] })]).toEqual(['b,a,d,c', 'd,a'])
  const isWanted = ({ createdAt }: Note) => createdAt > 1
  expect(await read({ isWanted })).toBe('b,d,c')
  expect(() => database.getAll({ store: 'Note' })).toThrow('stay on disk')

  // `e` is new but `a` exists, so the whole write is refused, including `e` and the wallet `of
  // e,a`.
  await expect(add(database, { e: 9, a: 9 })).rejects.toMatchObject({ code: 'duplicateId' })
  expect(await read(newest)).toBe('c,b,d,a')
  expect(database.getIds({ store: 'Wallet' })).toEqual(['of b,a', 'of d,c'])

  // Storage that was only closed still has them.
  await new Promise<void>((resolve) => {
    const other = factory.open(options.name, 2)
    // Asking for a higher version makes the open connection give way. Aborting the upgrade then
    // leaves the data as it was and ends in `onerror`, where the test goes on.
    other.onupgradeneeded = () => other.transaction?.abort()
    other.onerror = () => resolve()
  })
  expect(await database.storeAgain()).toEqual({ wasErased: false })
  expect(await read(newest)).toBe('c,b,d,a')

  await database.write((tx) => {
    tx.add({ store: 'Note', record: { id: 'f', createdAt: 1 } })
    // Clearing takes away the stored notes and also `f`, added a moment before. It frees their ids
    // too, so `a` can be added again.
    tx.clear({ store: 'Note' })
    tx.add({ store: 'Note', record: { id: 'a', createdAt: 5 } })
  })
  expect([await read(newest), await database.countArchive({ store: 'Note' })]).toEqual(['a', 1])

  // Enough notes to show that a full read is complete and keeps the order of adding: sorted as
  // text, `10` would come before `2`.
  const many = Array.from({ length: 250 }, (_, at) => `${at}`)
  await add(database, Object.fromEntries(many.map((id) => [id, 1])))
  expect(await read()).toBe(['a', ...many].join())
})

test('erasing leaves an empty database, also when a transaction is still running', async () => {
  const { port, database } = await openWithWallet()
  let finish = () => {}
  const running = database.write(async (tx) => {
    tx.add({ store: 'Wallet', record: { id: 'w2', name: 'Two' } })
    await new Promise<void>((resolve) => {
      finish = resolve
    })
  })
  const refused = expect(running).rejects.toMatchObject({ code: 'closed' })
  await database.erase()
  finish()
  await refused
  // Erasing empties the memory as well: neither `w1` nor the pending `w2` is left.
  expect(database.count({ store: 'Wallet' })).toBe(0)
  // `close` was not called, so this open succeeds only if erasing gave the ownership back.
  expect((await port.open(options)).count({ store: 'Wallet' })).toBe(0)
})
