/*
 * Runs the member book and the sync store on a real store in a temporary directory, with the sync
 * store's clock held at `now`, so that the expected times are plain arithmetic. A login returns
 * helpers bound to its own token, and the cases work through these. A flush has to come first,
 * since an upload or check that names another password hash than the member's is refused. All
 * cases share the one store and stay apart by their e-mail addresses.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, expect, it } from 'vitest'
import type { ServerSyncItem } from '@shared/types/serverSyncItem'
import { createStore } from '../../store/createStore'
import { createMemberBook } from './createMemberBook'
import { createSyncStore } from './createSyncStore'

/**
 * Ranks below an undated version: the rows below expect the undated one to win over it, whichever
 * side holds it.
 */
const genesis = 144_000_000
const now = 2_000_000_000_000
const device = {
  instanceId: 'a',
  lastLoginTime: 0,
  platform: '',
  platformName: '',
  version: '',
  deviceName: '',
}

let stateDir: string
let store: ReturnType<typeof createStore>
beforeAll(async () => {
  stateDir = await mkdtemp(join(tmpdir(), 'sync-'))
  store = createStore({ stateDir })
})
afterAll(async () => {
  // The store keeps its files in the directory, so it has to stop before that is removed.
  await store.stop()
  await rm(stateDir, { recursive: true })
})

const logIn = async (email: string) => {
  const book = createMemberBook({ openStore: store.open })
  const token = await book.createToken(email)
  await book.logIn({ token, device })
  const sync = createSyncStore({ book, now: () => now })
  return {
    remove: () => book.remove(token),
    // Uploads no item but the lock, which carries the same hash as the upload, because items under
    // a different one are refused. Whatever the member had stored before is cleared.
    flush: (pwdHash: string, expectedPwdHash = '') =>
      sync.upload(token, {
        localData: [],
        pwdHash,
        isFlush: true,
        expectedPwdHash,
        lock: pwdHash ? createItem({ key: 'lock', dataType: 'Lock', pwdHash }) : undefined,
      }),
    // An `item` with its own `pwdHash` overrides the one of the upload, so that a case can let the
    // two disagree.
    send: (item: Partial<ServerSyncItem>, pwdHash = 'p') =>
      sync.upload(token, { localData: [createItem({ pwdHash, ...item })], pwdHash, isFlush: false }),
    /** What the server says of a device that has this version of the item `k`. */
    check: async (
      dataTimestamp: number | undefined,
      { dataType = 'Wallet', key = 'k', pwdHash = 'p' } = {},
    ) => {
      const {
        serverTime: _time,
        pwdHash: _hash,
        ...reply
      } = await sync.check(token, {
        localData: [{ key, dataType, dataTimestamp }],
        nonce: 0,
        pwdHash,
        onlyCheckLocalDataType: ['Lock', 'Wallet'],
      })
      // Empty lists are dropped and whole items shrink to their `data`, so `{}` stands for two
      // sides that agree.
      const told = Object.entries(reply).filter(([, items]) => items.length > 0)
      return Object.fromEntries(
        told.map(([name, items]) => [
          name,
          items.map((item) => (typeof item === 'string' ? item : item.data)),
        ]),
      )
    },
    list: async () => (await sync.download(token, { includeDeleted: true, pwdHash: 'p' })).serverData,
  }
}

const createItem = (item: Partial<ServerSyncItem>): ServerSyncItem => ({
  key: 'k',
  dataType: 'Wallet',
  data: 'stored',
  isDeleted: false,
  pwdHash: 'p',
  ...item,
})

// Stored `now - 2` against local `now - 1` is a lead of -1, so the server asks for the key as
// obsoleted. An undated upload is stored 0.5 above the rank that an undated local version gets, so
// the stored one wins. In the last row the local time is cut to `now`, which leaves a lead of 0.
it.each([
  { stored: now - 2, local: now - 1, reply: { obsoleted: ['k'] } },
  { stored: now - 1, local: now - 2, reply: { updated: ['stored'] } },
  { stored: now - 1, local: now - 1, reply: {} },
  { stored: genesis, local: undefined, reply: { obsoleted: ['k'] } },
  { stored: undefined, local: genesis, reply: { updated: ['stored'] } },
  // All devices take the first of them.
  { stored: undefined, local: undefined, reply: { updated: ['stored'] } },
  { stored: now, local: now + 1_200_000, reply: {} },
])('holds $local against $stored', async ({ stored, local, reply }) => {
  const member = await logIn(`${stored}-${local}@example.org`)
  await member.flush('p')
  await member.send({ dataTimestamp: stored })
  expect(await member.check(local)).toEqual(reply)
})

it('sends what a device lacks, but no wallets, and no deleted entries', async () => {
  const member = await logIn('lists@example.org')
  await member.flush('p')
  await member.send({ key: 'w', dataTimestamp: now - 5 })
  await member.send({ key: 'b', dataType: 'BrowserBookmark', data: 'site', dataTimestamp: now - 5 })
  // The lock and `w` are missing from `diff` because the check lists their types as local only.
  // The store has no `other`, so it comes back as obsoleted.
  expect(await member.check(1, { key: 'other' })).toEqual({ obsoleted: ['other'], diff: ['site'] })
  // An undated deletion ranks near the genesis time, far below the stored `now - 5`, and is
  // ignored.
  expect(await member.send({ key: 'b', dataType: 'BrowserBookmark', isDeleted: true })).toMatchObject({
    hasChanged: false,
  })
  // The time is cut to `now`, still 5 ms later than the stored entry, so this deletion is taken.
  await member.send({ key: 'b', dataType: 'BrowserBookmark', isDeleted: true, dataTimestamp: now + 1000 })
  expect(await member.check(1, { key: 'other' })).toEqual({ obsoleted: ['other'] })
  expect(await member.check(now - 5, { key: 'b' })).toEqual({ updated: ['stored'] })
  expect((await member.list()).find(({ key }) => key === 'b')?.dataTimestamp).toBe(now)
})

it('takes one master password of two devices, and nothing under another', async () => {
  const [member, other] = [await logIn('a@example.org'), await logIn('b@example.org')]
  // Both expect the hash from before either flush. Once the first has set `p`, the expectation of
  // the second no longer holds.
  const results = await Promise.allSettled([member.flush('p'), member.flush('q')])
  expect(results.map(({ status }) => status)).toEqual(['fulfilled', 'rejected'])
  await expect(member.send({}, 'q')).rejects.toThrow('Another backup password')
  // Here the upload names the right hash and only the item in it does not.
  await expect(member.send({ pwdHash: 'q' })).rejects.toThrow('Another backup password')
  await expect(member.check(1, { pwdHash: 'q' })).rejects.toThrow('Another backup password')

  await other.flush('p')
  // Leaves a token that never led to a login. Removing the member has to take it along, though
  // another book made it.
  const brokenOff = createMemberBook({ openStore: store.open })
  await brokenOff.createToken('a@example.org')
  await member.remove()
  expect(await other.list()).toHaveLength(1)
  const tokens = await store.open<string>('memberTokens')
  expect([...tokens.getRange()].map(({ value }) => value)).not.toContain('a@example.org')
  const left = await store.open<unknown>('memberSyncItems')
  const members = await store.open<{ userId: string }>('members')
  const known = [...members.getRange()].map(({ value }) => value.userId)
  // Keys start with the user's id and a slash, so an entry without a living member would show up
  // here.
  expect([...left.getKeys()].filter((id) => !known.includes(id.split('/')[0]))).toEqual([])
})
