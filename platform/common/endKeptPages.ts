/** In milliseconds. An empty transaction takes a few, unless somebody else holds the database. */
const PATIENCE = 500

/** Gives none where there is none yet, and makes none: it would lack its stores. */
const openAsItIs = ({ factory, name }: { factory: IDBFactory; name: string }) =>
  new Promise<IDBDatabase | undefined>((resolve) => {
    const request = factory.open(name)
    request.onupgradeneeded = () => request.transaction?.abort()
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => resolve(undefined)
  })

/**
 * WebKit keeps a page that was left together with its unfinished transactions, and every later page would wait for
 * them. It gives such pages up as soon as somebody asks for another version of the database.
 */
export async function endKeptPages(place: { factory: IDBFactory; name: string }): Promise<void> {
  if (!globalThis.navigator?.vendor?.startsWith('Apple')) return
  const database = await openAsItIs(place)
  if (!database) return
  const frame = document.createElement('iframe')
  const asking = setTimeout(() => {
    document.body.append(frame)
    const request = frame.contentWindow?.indexedDB.open(place.name, Number.MAX_SAFE_INTEGER)
    if (request) request.onupgradeneeded = () => request.transaction?.abort()
  }, PATIENCE)
  await new Promise((resolve) => {
    const transaction = database.transaction(database.objectStoreNames, 'readwrite')
    transaction.oncomplete = resolve
    transaction.onabort = resolve
  })
  clearTimeout(asking)
  // Takes the question back, which a tab that the phone has put to sleep wouldn't answer.
  frame.remove()
  database.close()
}
