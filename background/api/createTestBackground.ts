import { BackgroundApi } from './BackgroundApi'
import { createBackgroundApiProxy } from './createBackgroundApiProxy'
import { createLocalDb } from '../dbs/local/createLocalDb'
import { createSimpleDb } from '../dbs/simple/createSimpleDb'

/** A background of its own for one test: fresh stores, fresh services. */
export const createTestBackground = () => {
  const backgroundApi = new BackgroundApi({ simpleDb: createSimpleDb(), localDb: createLocalDb() })
  return { backgroundApi, backgroundApiProxy: createBackgroundApiProxy({ backgroundApi }) }
}
