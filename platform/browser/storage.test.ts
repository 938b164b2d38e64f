import 'fake-indexeddb/auto'
import { openDB } from 'idb'
import { describe, expect, it } from 'vitest'
import { createMemoryKeyValueStorage } from '../memory/keyValueStorage'
import { createMemorySyncStorage } from '../memory/syncStorage'
import { createKeyValueStorage } from './keyValueStorage'
import { createLaunchScreen } from './launchScreen'
import { createBrowserSecureItems } from './secureItems'

describe.each([
  { kind: 'IndexedDB', create: createKeyValueStorage },
  { kind: 'memory', create: createMemoryKeyValueStorage },
])('key-value storage on $kind', ({ create }) => {
  it('keeps texts by key, one or many at a time', async () => {
    const storage = create()
    const told: unknown[] = []
    // An empty text is a value like others: it must come back as '' and not as null, which means a
    // missing key.
    await storage.setItem('a', '')
    await storage.multiSet([
      ['b', '2'],
      ['c', '3'],
    ])
    expect(await storage.getItem('a', (error, value) => told.push(error, value))).toBe('')
    expect(told).toEqual([null, ''])
    await storage.multiRemove(['a', 'c'])
    expect(await storage.multiGet(['a', 'b'])).toEqual([
      ['a', null],
      ['b', '2'],
    ])
    expect(await storage.getAllKeys()).toEqual(['b'])
    // Written out of order to show that keys come back sorted. "bc" begins with "b" but not with
    // "b:", so the prefix must leave it out.
    await storage.multiSet([
      ['b:2', 'two'],
      ['b:1', 'one'],
      ['bc', ''],
    ])
    expect(await storage.getAllKeys('b:')).toEqual(['b:1', 'b:2'])
    expect(await storage.getAllItems('b:')).toEqual([
      ['b:1', 'one'],
      ['b:2', 'two'],
    ])
    await storage.clear()
    expect(await storage.getAllKeys()).toEqual([])
  })
})

it('keeps secure items across restarts, sealed under a key that nobody can read', async () => {
  // Two pages that start together must agree on one key.
  const [items, others] = [createBrowserSecureItems(), createBrowserSecureItems()]
  await Promise.all([
    items.set({ name: 'password', value: 'correct horse' }),
    others.set({ name: 'other', value: 'battery staple' }),
  ])
  // A new instance holds nothing in memory, so both values must come from the database and open
  // with the one key that was kept.
  const again = createBrowserSecureItems()
  expect([await again.get('password'), await again.get('other')]).toEqual(['correct horse', 'battery staple'])

  const database = await openDB('KelvraSecureItems')
  const stored = await database.get('items', 'password')
  // Latin-1 turns each byte into one character, so the plain text would show up here if it had
  // been stored unsealed.
  expect(Buffer.from(stored.data).toString('latin1')).not.toContain('horse')
  const key: CryptoKey = await database.get('keys', 'items')
  await expect(crypto.subtle.exportKey('raw', key)).rejects.toThrow()

  // A sealed item belongs to its name: put under another one, it must fail to open instead of
  // passing for that item's value.
  await database.put('items', stored, 'other')
  await expect(again.get('other')).rejects.toThrow()
  await again.remove('password')
  expect(await again.get('password')).toBeUndefined()
  database.close()
})

it('lets the app start where there is no room for its theme', () => {
  // Stands for a full storage, which throws on writing.
  const set = () => {
    throw new DOMException('Full', 'QuotaExceededError')
  }
  const { setTheme } = createLaunchScreen({ storage: { ...createMemorySyncStorage(), set } })
  expect(() => setTheme('dark')).not.toThrow()
})
