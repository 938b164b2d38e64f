import { platform } from '@platform/index'
import type { ObjectDatabasePort } from '@platform/ports/objectDatabase'
import { backupPlaces, openBackupDatabase } from './backup/backupDatabase'
import type { BackupDatabase, BackupPlace } from './backup/backupDatabase'
import { LocalDbBase } from './LocalDbBase'
import { LOCAL_DB_NAME } from './records/localDbVersion'

/** In bytes: more than the browser writes when it opens its files. */
const SPACE_NEEDED = 8_000_000

export class LocalDb extends LocalDbBase {
  /** Deletes the whole database. Nothing can be read or written until the app starts again. */
  async reset(): Promise<void> {
    const db = await this.ready
    await db.erase()
  }

  /** Puts an empty database in the place of one that can't be opened. */
  async startAnew(): Promise<void> {
    await this.objectDatabase.remove({ name: LOCAL_DB_NAME })
    await this.ready
  }

  /** Rejects on a full disk. */
  async ensureSpace(): Promise<void> {
    const { objectDatabase } = this
    const place = { name: 'KelvraSpace', bucket: 'space' }
    const field = { type: 'text' } as const
    const db = await objectDatabase.open<{ Filler: { id: string; text: string } }>({
      ...place,
      version: 1,
      stores: { Filler: { fields: { id: field, text: field } } },
      takeOver: true,
    })
    try {
      const record = { id: 'filler', text: 'x'.repeat(SPACE_NEEDED) }
      await db.write((tx) => tx.add({ store: 'Filler', record }))
    } finally {
      db.close()
      await objectDatabase.remove(place)
    }
  }

  /** The copy lies in memory no longer than this takes. */
  async withBackup<Result>(
    work: (backup: BackupDatabase) => Result | Promise<Result>,
    place: BackupPlace = 'daily',
  ): Promise<Result> {
    const backup = await openBackupDatabase({ objectDatabase: this.objectDatabase, place })
    try {
      return await work(backup)
    } finally {
      backup.close()
    }
  }

  hasBackup(place: BackupPlace = 'daily'): Promise<boolean> {
    return this.objectDatabase.exists(backupPlaces[place])
  }

  async removeBackup(place: BackupPlace = 'daily'): Promise<void> {
    await this.objectDatabase.remove(backupPlaces[place])
  }
}

export const createLocalDb = ({
  objectDatabase = platform.objectDatabase,
}: { objectDatabase?: ObjectDatabasePort } = {}): LocalDb => new LocalDb({ objectDatabase })
