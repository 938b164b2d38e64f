import { platform } from '@platform/index'
import { ensureRunOnNative } from '@shared/helpers/ensureRunOnNative'
import { entityStores } from '../simple/entityStores'
import type { EntityStorage } from '../simple/entityStores'
import { v4DbOptions } from './v4DbSchemas'
import { V4LocalDbNative } from './V4LocalDbNative'
import { V4MigrationLogger } from './V4MigrationLogger'
import { V4SimpleDb } from './V4SimpleDb'
import { V4StateDb } from './V4StateDb'

/** All that the previous version left on the phone. Each part is made when it is first read. */
export class V4DbHubs {
  readonly logger = new V4MigrationLogger()
  private readonly objectDatabase
  /** That version kept its texts in the same store. */
  readonly v4appStorage: EntityStorage
  private localDb?: V4LocalDbNative
  private stateDb?: V4StateDb
  private simpleDb?: V4SimpleDb

  constructor({ objectDatabase = platform.objectDatabase, appStorage = entityStores.appStorage } = {}) {
    this.objectDatabase = objectDatabase
    this.v4appStorage = appStorage
  }

  get v4localDb(): V4LocalDbNative {
    return (this.localDb ??= this.v4localDbBuilder())
  }

  get v4stateDb(): V4StateDb {
    return (this.stateDb ??= new V4StateDb({ appStorage: this.v4appStorage }))
  }

  get v4simpleDb(): V4SimpleDb {
    return (this.simpleDb ??= new V4SimpleDb({ appStorage: this.v4appStorage }))
  }

  async v4localDbExists(): Promise<boolean> {
    return this.objectDatabase.exists(v4DbOptions).catch(() => false)
  }

  /** For whoever resets the app: the old phrases and keys lie there. */
  async reset(): Promise<void> {
    await this.objectDatabase.remove(v4DbOptions)
  }

  private v4localDbBuilder(): V4LocalDbNative {
    ensureRunOnNative()
    return new V4LocalDbNative({ objectDatabase: this.objectDatabase })
  }
}

export const v4dbHubs = new V4DbHubs()
