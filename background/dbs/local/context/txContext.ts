/*
 * Reads and changes the one context record within a transaction that the caller has opened. Each
 * function works on the fixed id DB_MAIN_CONTEXT_ID. Reading is synchronous, while the updates
 * give a promise that the caller awaits or returns from the transaction callback.
 */
import { DB_MAIN_CONTEXT_ID } from '@shared/constants/localDb'
import { KelvraLocalError } from '@shared/errors'
import type { DBContext } from '@shared/types/dbContext'
import type { LocalDbTransaction } from '../storage/LocalDatabase'
import { txGetRecordById } from '../storage/readRecords'
import { txUpdateRecords } from '../storage/writeRecords'

/**
 * The result is a list: the first item is for reading, and what is assigned to the second is kept,
 * as demoDbUpdateUUIDFixed does.
 */
export const txGetContext = ({ tx }: { tx: LocalDbTransaction }) =>
  txGetRecordById({ tx, name: 'Context', id: DB_MAIN_CONTEXT_ID })

export const txUpdateContext = ({
  tx,
  updater,
}: {
  tx: LocalDbTransaction
  updater: (context: DBContext) => DBContext | Promise<DBContext>
}): Promise<void> => txUpdateRecords({ tx, name: 'Context', ids: [DB_MAIN_CONTEXT_ID], updater })

export const txUpdateContextVerifyString = ({
  tx,
  verifyString,
}: {
  tx: LocalDbTransaction
  verifyString: string
}): Promise<void> => txUpdateContext({ tx, updater: (context) => Object.assign(context, { verifyString }) })

/** For what was prepared outside the transaction, under the password that this marker proved. */
export function txEnsurePasswordUnchanged({
  tx,
  verifyString,
}: {
  tx: LocalDbTransaction
  verifyString: string
}): void {
  const [context] = txGetContext({ tx })
  if (context.verifyString !== verifyString) {
    throw new KelvraLocalError('The password was changed in the meantime. Please try again.')
  }
}
