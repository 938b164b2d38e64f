import { platform } from '@platform/index'
import type { ObjectDatabasePort } from '@platform/ports/objectDatabase'
import { LocalDbBase } from './LocalDbBase'

export class LocalDb extends LocalDbBase {
  /** Deletes the whole database. Nothing can be read or written until the app starts again. */
  async reset(): Promise<void> {
    const db = await this.ready
    await db.erase()
  }
}

export const createLocalDb = ({
  objectDatabase = platform.objectDatabase,
}: { objectDatabase?: ObjectDatabasePort } = {}): LocalDb => new LocalDb({ objectDatabase })
