/*
 * Runs `migrateRecords` against a local database in memory, with stored ids that are replaced,
 * left alone, or met by no new records at all.
 */
import { expect, it } from 'vitest'
import { createMemoryObjectDatabase } from '@platform/memory/objectDatabase'
import { createLocalDb } from '@background/dbs/local/createLocalDb'
import { migrateRecords } from './migrateAccountBucketRecords'

/**
 * The text tells the two generations apart: what was stored first says `old`, what is copied says
 * `new`.
 */
const build = (id: string, credential = 'new') => ({ id, credential })

it.each([
  { stored: ['a'], given: ['a', 'b', 'c'], storeCount: 3, flag: '✅' },
  { stored: ['z'], given: ['a', 'b'], storeCount: 3, flag: '❌' },
  { stored: ['z'], given: [], storeCount: 1, flag: '❌' },
])('copies $given beside $stored', async ({ stored, given, storeCount, flag }) => {
  const localDb = createLocalDb({ objectDatabase: createMemoryObjectDatabase() })
  const db = await localDb.ready
  await db.write((tx) => stored.forEach((id) => tx.add({ store: 'Credential', record: build(id, 'old') })))
  const records = given.map((id) => build(id))
  const report = await db.write((tx) => migrateRecords({ tx, name: 'Credential', records }))
  expect(report).toEqual({ name: 'Credential', recordsCount: given.length, storeCount, flag })
  // Others may remain, such as `z`, but `a` has to have come out as `new`.
  expect(db.getAll({ store: 'Credential' })).toEqual(expect.arrayContaining(records))
})
