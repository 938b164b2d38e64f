/*
 * Wires the real background services to stores in memory, for tests that want an app without a
 * platform beneath it. Importing it already sets the shared device pauses to zero, before any
 * background is made. Passing the object database and app storage of an earlier background to a
 * new one plays a restart.
 */
import { createMemoryKeyValueStorage } from '@platform/memory/keyValueStorage'
import { createMemoryObjectDatabase } from '@platform/memory/objectDatabase'
import { devicePauses } from '@shared/hardware/devicePauses'
import { BackgroundApi } from '../api/BackgroundApi'
import { createBackgroundApiProxy } from '../api/createBackgroundApiProxy'
import { createLocalDb } from '../dbs/local/createLocalDb'
import { createSimpleDb } from '../dbs/simple/createSimpleDb'
import { V4DbHubs } from '../dbs/v4/v4dbHubs'
import { keepToTestFile } from './keepToTestFile'

// Simulated devices need none.
Object.assign(devicePauses, {
  beforeCancel: 0,
  aroundSilentRead: 0,
  aroundFingerprint: 0,
  betweenSearches: 0,
})

/** A background of its own for one test: fresh services, and fresh stores unless it is given those of another start. */
export const createTestBackground = ({
  objectDatabase = createMemoryObjectDatabase(),
  appStorage = createMemoryKeyValueStorage(),
} = {}) => {
  const localDb = createLocalDb({ objectDatabase })
  // Secure storage is new at every start, even when the other stores are handed over, so a restart
  // doesn't find what was kept there.
  const simpleDb = createSimpleDb({ appStorage, secureStorage: createMemoryKeyValueStorage() })
  const v4dbHubs = new V4DbHubs({ objectDatabase, appStorage })
  const backgroundApi = new BackgroundApi({ simpleDb, localDb, v4dbHubs })
  keepToTestFile(backgroundApi)
  return { backgroundApi, backgroundApiProxy: createBackgroundApiProxy({ backgroundApi }) }
}
