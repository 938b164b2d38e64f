import { vi } from 'vitest'
import { BackgroundApi } from '@background/api/BackgroundApi'
import { createLocalDb } from '@background/dbs/local/createLocalDb'
import { createSimpleDb } from '@background/dbs/simple/createSimpleDb'
import { createMemoryKeyValueStorage } from '@platform/memory/keyValueStorage'
import { createMemoryObjectDatabase } from '@platform/memory/objectDatabase'
import { encodeSensitiveTextAsync } from '@secret/index'
import { keepToTestFile } from './keepToTestFile'

const password = await encodeSensitiveTextAsync({ text: 'a first password' })

/** An app with a password, before the test's wallet server. `startApp` starts it once more, with all that it has kept. */
export async function startTestApp() {
  const simpleDb = createSimpleDb({
    appStorage: createMemoryKeyValueStorage(),
    secureStorage: createMemoryKeyValueStorage(),
  })
  const localDb = createLocalDb({ objectDatabase: createMemoryObjectDatabase() })
  const startApp = async () => {
    const backgroundApi = new BackgroundApi({ simpleDb, localDb })
    keepToTestFile(backgroundApi)
    vi.spyOn(backgroundApi.servicePassword, 'promptPasswordVerify').mockResolvedValue({ password })
    await backgroundApi.serviceCustomRpc.fetchNetworkFromServer()
    return backgroundApi
  }
  const backgroundApi = await startApp()
  await localDb.setPassword({ password })
  return { backgroundApi, startApp, password }
}
