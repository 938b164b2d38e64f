import type { Page } from 'playwright-core'

/** All that the app leaves on the device: what is stored, the address bar and the history. Texts stand in quotes. */
export const readTraces = (page: Page): Promise<string> =>
  page.evaluate(async () => {
    const done = <Result>(request: IDBRequest<Result>) =>
      new Promise<Result>((resolve, reject) => {
        request.onsuccess = () => resolve(request.result)
        request.onerror = () => reject(request.error)
      })
    const readDatabase = async ({ name = '' }: IDBDatabaseInfo) => {
      const db = await done(indexedDB.open(name))
      const stores = [...db.objectStoreNames]
      const records = await Promise.all(
        stores.map((store) => done(db.transaction(store).objectStore(store).getAll())),
      )
      db.close()
      return records
    }
    const entries = window.navigation.entries().map((entry) => [entry.url, entry.getState()])
    const databases = await Promise.all((await indexedDB.databases()).map(readDatabase))
    const traces = {
      ...localStorage,
      session: { ...sessionStorage },
      state: history.state,
      entries,
      databases,
    }
    return JSON.stringify(traces, (_key, value: unknown) =>
      value instanceof Uint8Array ? new TextDecoder('latin1').decode(value) : value,
    )
  })
