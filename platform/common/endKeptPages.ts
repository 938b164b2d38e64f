/** In milliseconds. An empty transaction takes a few, unless somebody else holds the database. */
const PATIENCE = 500

/** Gives none where there is none yet, and makes none: it would lack its stores. */
const openAsItIs = (name: string) =>
  new Promise<IDBDatabase | undefined>((resolve) => {
    const request = indexedDB.open(name)
    request.onupgradeneeded = () => request.transaction?.abort()
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => resolve(undefined)
  })

const checkIsFree = (database: IDBDatabase) =>
  new Promise<boolean>((resolve) => {
    const transaction = database.transaction(database.objectStoreNames, 'readwrite')
    transaction.oncomplete = () => resolve(true)
    setTimeout(() => resolve(false), PATIENCE)
  })

/**
 * Asks from a frame, which takes the question back when it goes. A tab that the phone has put to sleep never answers,
 * and a page that is left while it asks is kept with its question: whoever opens the database later would wait.
 */
async function askForAnotherVersion(name: string) {
  const frame = document.createElement('iframe')
  frame.hidden = true
  const end = () => frame.remove()
  addEventListener('pagehide', end)
  document.body.append(frame)
  await new Promise((resolve) => {
    const request = frame.contentWindow?.indexedDB.open(name, 2 ** 40)
    // Nothing changes.
    request?.addEventListener('upgradeneeded', () => request.transaction?.abort())
    request?.addEventListener('error', resolve)
    setTimeout(resolve, PATIENCE)
  })
  removeEventListener('pagehide', end)
  end()
}

/**
 * WebKit keeps a page that was left together with its unfinished transactions, and every later page would wait for
 * them. It gives such pages up as soon as somebody asks for another version of the database.
 */
export async function endKeptPages(name: string): Promise<void> {
  if (!globalThis.navigator?.vendor?.startsWith('Apple')) return
  const database = await openAsItIs(name)
  if (!database) return
  const isFree = await checkIsFree(database)
  database.close()
  if (!isFree) await askForAnotherVersion(name)
}
