import type { Page } from 'playwright-core'

/** Writes into the browser's storage. The app reads it when the page is loaded anew. */
export const storeValue = (page: Page, name: string, value: unknown) =>
  page.evaluate(
    ([key, text]) =>
      new Promise<void>((resolve) => {
        const opening = indexedDB.open('KelvraKeyValues')
        opening.onsuccess = () => {
          const change = opening.result.transaction('values', 'readwrite')
          change.objectStore('values').put(text, key)
          change.oncomplete = () => {
            opening.result.close()
            resolve()
          }
        }
      }),
    [name, JSON.stringify(value)] as const,
  )
