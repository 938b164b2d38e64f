import { platform } from '@platform/index'
import { createMemoryKeyValueStorage } from '@platform/memory/keyValueStorage'
import { createMemoryObjectDatabase } from '@platform/memory/objectDatabase'
import { BackgroundApi } from '@background/api/BackgroundApi'
import { createBackgroundApiProxy } from '@background/api/createBackgroundApiProxy'
import { createLocalDb } from '@background/dbs/local/createLocalDb'
import { ELocalDBStoreNames } from '@background/dbs/local/records/ELocalDBStoreNames'
import { createSimpleDb } from '@background/dbs/simple/createSimpleDb'
import { fileLogger } from '@shared/logger/fileLogger'

/** A background for a test that wants to see all that is kept: of every store and of the log. */
export function createOpenBackground() {
  const stores = [createMemoryKeyValueStorage(), createMemoryKeyValueStorage(), platform.keyValueStorage]
  const [appStorage, secureStorage] = stores
  const localDb = createLocalDb({ objectDatabase: createMemoryObjectDatabase() })
  const simpleDb = createSimpleDb({ appStorage, secureStorage })
  const backgroundApi = new BackgroundApi({ localDb, simpleDb })

  const readKept = async (): Promise<string> => {
    const db = await localDb.ready
    const records = Object.values(ELocalDBStoreNames).map((store) => db.getAll({ store }))
    const values = await Promise.all(stores.map(async (store) => store.multiGet(await store.getAllKeys())))
    const { syncStorage } = platform
    const syncValues = syncStorage.getAllKeys().map((key) => [key, syncStorage.getString(key)])
    return JSON.stringify([records, values, syncValues, await readLogs()])
  }
  return { backgroundApi, backgroundApiProxy: createBackgroundApiProxy({ backgroundApi }), readKept }
}

async function readLogs(): Promise<string[]> {
  // Writes out what is still waiting.
  await fileLogger.getLogFilePath('all')
  const files = await platform.files.list(`${platform.files.cacheFolder}/logs`)
  return Promise.all(files.map(({ path }) => platform.files.readText(path)))
}
