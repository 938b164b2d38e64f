import { KelvraLocalError } from '@shared/errors'
import type { LocalDatabase, LocalDbTransaction } from './LocalDatabase'

const refuse = (): never => {
  throw new KelvraLocalError('A read-only transaction can not write')
}

/** For callbacks that take a transaction but only read. It waits for nobody and holds nobody up. */
export const createReadOnlyTransaction = ({ db }: { db: LocalDatabase }): LocalDbTransaction => ({
  get: (args) => db.get(args),
  getAll: (args) => db.getAll(args),
  getIds: (args) => db.getIds(args),
  count: (args) => db.count(args),
  add: refuse,
  remove: refuse,
  clear: refuse,
})
