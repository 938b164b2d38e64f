import { warnOfFullDisk } from '@shared/storage/warnOfFullDisk'
import type { LocalDatabase } from './LocalDatabase'

/** The same database; whatever can't be stored for want of room, the user hears of it. */
export const tellOfFullDisk = ({ db }: { db: LocalDatabase }): LocalDatabase => ({
  get: (args) => db.get(args),
  getAll: (args) => db.getAll(args),
  getIds: (args) => db.getIds(args),
  count: (args) => db.count(args),
  readArchive: (args) => db.readArchive(args),
  countArchive: (args) => db.countArchive(args),
  write: (callback) => warnOfFullDisk(() => db.write(callback)),
  onLost: (listener) => db.onLost(listener),
  storeAgain: () => warnOfFullDisk(() => db.storeAgain()),
  close: () => db.close(),
  erase: () => db.erase(),
})
