import type { Page } from 'playwright-core'

/** As ten presses on the version do; the page has to be loaded anew. */
export const turnOnDeveloperMode = (page: Page) =>
  page.evaluate(
    () =>
      new Promise<void>((resolve) => {
        const opening = indexedDB.open('KelvraKeyValues')
        opening.onsuccess = () => {
          const change = opening.result.transaction('values', 'readwrite')
          change.objectStore('values').put('{"enabled":true}', 'g_states_v5:devSettingsPersistAtom')
          change.oncomplete = () => {
            opening.result.close()
            resolve()
          }
        }
      }),
  )
