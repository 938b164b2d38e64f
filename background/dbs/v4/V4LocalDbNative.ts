import type { ObjectDatabasePort } from '@platform/ports/objectDatabase'
import { DB_MAIN_CONTEXT_ID, DEFAULT_VERIFY_STRING } from '@shared/constants/localDb'
import { KelvraLocalError } from '@shared/errors'
import { memoize } from '@shared/helpers/memoize'
import { v4DbOptions } from './v4DbSchemas'
import { V4LocalDbAgentBase } from './V4LocalDbAgentBase'
import { V4LocalDbBaseContainer } from './V4LocalDbBaseContainer'

/** The previous version's database. The migration only reads it. */
export class V4LocalDbNative extends V4LocalDbBaseContainer {
  private readonly open: () => Promise<V4LocalDbAgentBase>

  constructor({ objectDatabase }: { objectDatabase: ObjectDatabasePort }) {
    super()
    this.open = memoize(async () => {
      // Opening would make an empty one, which would pass for old data from then on.
      if (!(await objectDatabase.exists(v4DbOptions))) {
        throw new KelvraLocalError('There is no data of the previous version')
      }
      // Whoever has the wallets reads it. A tab that lost them may still have it open.
      return new V4LocalDbAgentBase({ db: await objectDatabase.open({ ...v4DbOptions, takeOver: true }) })
    })
  }

  get readyDb(): Promise<V4LocalDbAgentBase> {
    return this.open()
  }

  async isPasswordSet(): Promise<boolean> {
    const { records } = await this.getAllRecords({ name: 'Context', ids: [DB_MAIN_CONTEXT_ID] })
    const verifyString = records[0]?.verifyString
    return Boolean(verifyString) && verifyString !== DEFAULT_VERIFY_STRING
  }
}
