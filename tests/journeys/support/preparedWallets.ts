import { randomUUID } from 'node:crypto'
import { readFile, rename, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { expect, inject } from 'vitest'
import { findNetworkIds } from './startApp'

/** What the phone has stored, by database and store. */
type StoredRows = Record<string, Record<string, [key: string | string[], value: unknown][]>>
type PreparedWallet = { phrase: string[]; rows: StoredRows }

/** The rest belongs to the phone, and to what its own chain told it. */
const ofWallet: Record<string, Record<string, string[] | undefined>> = {
  KelvraV5: { records: undefined, settings: undefined },
  KelvraKeyValues: {
    values: [
      'g_states_v5:passwordPersistAtom',
      'simple_db_v5:accountSelector',
      'simple_db_v5:appStatus',
      'simple_db_v5:notificationSettings',
    ],
  },
}

/** Puts rows into the phone's stores, if any are given, and reads what is there then. */
const storeRows = (page: Page, rows?: StoredRows): Promise<StoredRows> =>
  page.evaluate(
    async ({ wanted, given }) => {
      const settle = <Value>(request: IDBRequest<Value>) =>
        new Promise<Value>((resolve, reject) => {
          request.onsuccess = () => resolve(request.result)
          request.onerror = () => reject(request.error)
        })
      const found: StoredRows = {}
      for (const [name, stores] of Object.entries(wanted)) {
        const opening = indexedDB.open(name, 1)
        // The app may have been left before it came that far.
        opening.onupgradeneeded = () =>
          Object.keys(stores).forEach((store) => opening.result.createObjectStore(store))
        const database = await settle(opening)
        found[name] = {}
        for (const [storeName, keys] of Object.entries(stores)) {
          const store = database.transaction(storeName, 'readwrite').objectStore(storeName)
          for (const [key, value] of given?.[name][storeName] ?? []) store.put(value, key)
          const [storedKeys, values] = await Promise.all([settle(store.getAllKeys()), settle(store.getAll())])
          found[name][storeName] = storedKeys
            .map((key, at): [string | string[], unknown] => [
              Array.isArray(key) ? key.map(String) : String(key),
              values[at],
            ])
            .filter(([key]) => !keys || keys.includes(String(key)))
        }
        database.close()
      }
      return found
    },
    { wanted: ofWallet, given: rows },
  )

/** How many wallets a file's phones have taken, by kind: on one chain, each needs its own. */
const taken = new Map<string, number>()

/** Leaves no way back, as if the app had been there all the time. */
const showInstead = (page: Page, address: string) =>
  Promise.all([
    page.waitForEvent('load'),
    // A script that leaves its page at once may get no answer out.
    page.evaluate((next) => void setTimeout(() => location.replace(next)), address),
  ])

/**
 * Puts a wallet into the phone's storage as if it had been made there, and starts the app anew. Whoever first needs one
 * makes it by hand, and the other files of the same run take it over.
 */
export const putWallet = async ({
  page,
  isBackedUp,
  make,
}: {
  page: Page
  isBackedUp: boolean
  make: () => Promise<string[]>
}): Promise<string[]> => {
  const kind = [isBackedUp ? 'backed-up' : 'new', ...findNetworkIds(page.url())].join('_')
  const counter = `${expect.getState().testPath} ${kind}`
  const number = (taken.get(counter) ?? 0) + 1
  taken.set(counter, number)
  const file = join(inject('preparedWallets'), `${kind}-${number}.json`)
  const home = new URL('/', page.url()).href
  const kept = await readFile(file, 'utf8').catch(() => undefined)
  if (kept) {
    const { phrase, rows }: PreparedWallet = JSON.parse(kept)
    // The running app would write over it, so an empty page takes its place.
    const blank = `${home}blank`
    const body = '<link rel="icon" href="data:," />'
    // As the app's own page, or the browser starts a process for it, and another one for the app.
    const headers = { 'cross-origin-opener-policy': 'same-origin-allow-popups', 'origin-agent-cluster': '?1' }
    await page.route(blank, (route) => route.fulfill({ contentType: 'text/html', headers, body }), {
      times: 1,
    })
    await showInstead(page, blank)
    await storeRows(page, rows)
    await showInstead(page, home)
    return phrase
  }
  const phrase = await make()
  const wallet: PreparedWallet = { phrase, rows: await storeRows(page) }
  const draft = `${file}-${randomUUID()}`
  await writeFile(draft, JSON.stringify(wallet))
  await rename(draft, file)
  await showInstead(page, home)
  return phrase
}
