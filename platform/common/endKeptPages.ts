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

const checkIsFree = (database: IDBDatabase) =>
  new Promise<boolean>((resolve) => {
    const transaction = database.transaction(database.objectStoreNames, 'readwrite')
    transaction.oncomplete = () => resolve(true)
    setTimeout(() => resolve(false), PATIENCE)
  })

/**
 * WebKit keeps a page that was left together with its unfinished transactions, and every later page would wait for
 * them. It gives such pages up as soon as somebody asks for another version of the database.
 */
export async function endKeptPages(place: { factory: IDBFactory; name: string }): Promise<void> {
  if (!globalThis.navigator?.vendor?.startsWith('Apple')) return
  const database = await openAsItIs(place)
  if (!database) return
  const isFree = await checkIsFree(database)
  database.close()
  if (isFree) return
  await new Promise((resolve) => {
    const request = place.factory.open(place.name, 2 ** 40)
    // Nothing changes.
    request.onupgradeneeded = () => request.transaction?.abort()
    request.onerror = resolve
  })
}
