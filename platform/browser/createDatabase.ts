import { type DBSchema, type IDBPDatabase, openDB, type StoreNames } from 'idb'
import { endKeptPages } from '../common/endKeptPages'
import { databasesFound } from './databasePlace'

/** Gives the open database, and opens it again after the browser has closed it. */
export function createDatabase<Schema extends DBSchema>(args: {
  name: string
  stores: StoreNames<Schema>[]
}) {
  let opened: Promise<IDBPDatabase<Schema>> | undefined
  const forget = () => {
    opened = undefined
  }
  const open = async () => {
    await databasesFound
    await endKeptPages(args.name)
    return openDB<Schema>(args.name, 1, {
      upgrade: (database) => args.stores.forEach((store) => database.createObjectStore(store)),
      // Another page wants to remove or upgrade the database and waits for this one to let go.
      blocking: () => {
        void opened?.then((database) => database.close())
        forget()
      },
      terminated: forget,
    })
  }
  return () => {
    opened ??= open().catch((error: unknown) => {
      forget()
      throw error
    })
    return opened
  }
}
