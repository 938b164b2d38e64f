/*
 * Checks that the client's storage writes only what is new while its lists grow. Three starts in
 * turn open a storage over the same platform store, read the messages back and hand over longer
 * lists each time, while a spy records the writes. A fourth start then reads what is left.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import { platform } from '@platform/index'
import { createClientStorage } from './createClientStorage'

type Messages = Record<string, Record<string, string>>

const place = 'walletConnect:dapp:'
// Clients of earlier tests may still write their own.
const messagesKey = 'storageTest//messages'
const historyKey = 'storageTest//history'

it('writes no earlier message again, and knows all of them after each start', async () => {
  const { keyValueStorage } = platform
  onTestFinished(async () => {
    vi.restoreAllMocks()
    await keyValueStorage.multiRemove(await keyValueStorage.getAllKeys(`${place}storageTest`))
  })
  // As earlier versions of the app have stored it.
  await keyValueStorage.setItem(place + messagesKey, JSON.stringify({ site: { first: 'A text' } }))
  const multiSet = vi.spyOn(keyValueStorage, 'multiSet')
  const records: object[] = []
  for (let start = 0; start < 3; start += 1) {
    const storage = await createClientStorage({ side: 'dapp' })
    const messages = (await storage.getItem<Messages>(messagesKey)) ?? {}
    for (let count = 0; count < 70; count += 1) {
      const id = start * 70 + count
      messages.site[`message ${id}`] = 'x'.repeat(10_000)
      await storage.setItem(messagesKey, messages)
      const request = { method: 'wc_sessionRequest', params: 'x'.repeat(10_000) }
      // The open request is stored with its full text; the call after it adds the response, which
      // makes the record drop out.
      await storage.setItem(historyKey, [...records, { id, request }])
      records.push({ id, request, response: { result: 'x' } })
      await storage.setItem(historyKey, [...records])
    }
  }
  const written = multiSet.mock.calls
    .map(([pairs]) => JSON.stringify(pairs))
    .filter((text) => text.includes('storageTest'))
    .map(({ length }) => length)
  // Leaves room for one open request of 10,000 characters, but not for two in a batch.
  expect(Math.max(...written)).toBeLessThan(12_000)
  const { getItem } = await createClientStorage({ side: 'dapp' })
  const { site } = (await getItem<Messages>(messagesKey)) ?? {}
  const ids = Array.from({ length: 210 }, (_, id) => `message ${id}`)
  expect(Object.keys(site ?? {})).toEqual(['first', ...ids])
  // With each request answered no part remains, and a list without parts reads as undefined, not
  // as an empty array.
  expect(await getItem(historyKey)).toBeUndefined()
})
