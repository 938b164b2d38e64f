import { createMemoryKeyValueStorage } from '@platform/memory/keyValueStorage'
import { createMemoryObjectDatabase } from '@platform/memory/objectDatabase'
import { devicePauses } from '@shared/hardware/devicePauses'
import { BackgroundApi } from '../api/BackgroundApi'
import { createBackgroundApiProxy } from '../api/createBackgroundApiProxy'
import { createLocalDb } from '../dbs/local/createLocalDb'
import { createSimpleDb } from '../dbs/simple/createSimpleDb'

// Simulated devices need none.
Object.assign(devicePauses, {
  beforeCancel: 0,
  aroundSilentRead: 0,
  aroundFingerprint: 0,
  betweenSearches: 0,
})

/** A background of its own for one test: fresh stores, fresh services. */
export const createTestBackground = () => {
  const localDb = createLocalDb({ objectDatabase: createMemoryObjectDatabase() })
  const simpleDb = createSimpleDb({
    appStorage: createMemoryKeyValueStorage(),
    secureStorage: createMemoryKeyValueStorage(),
  })
  const backgroundApi = new BackgroundApi({ simpleDb, localDb })
  return { backgroundApi, backgroundApiProxy: createBackgroundApiProxy({ backgroundApi }) }
}
