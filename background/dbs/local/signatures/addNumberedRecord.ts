/*
 * Adds one record with the next number of its kind as its id. Record and counter change in the
 * same write transaction, and these run one after another, so two calls at once can't get the same
 * number.
 */
import { txGetContext, txUpdateContext } from '../context/txContext'
import type { LocalDbRecords } from '../records/LocalDbRecords'
import type { LocalDatabase } from '../storage/LocalDatabase'
import { txAddRecords } from '../storage/writeRecords'

/** Each kind of record has its own counter. */
const counters = {
  SignedMessage: 'nextSignatureMessageId',
  SignedTransaction: 'nextSignatureTransactionId',
  ConnectedSite: 'nextConnectedSiteId',
} as const

export const addNumberedRecord = <Name extends keyof typeof counters>({
  db,
  name,
  record,
}: {
  db: LocalDatabase
  name: Name
  /** All but the id and the time. */
  record: Partial<LocalDbRecords[Name]>
}): Promise<void> =>
  db.write(async (tx) => {
    const counter = counters[name]
    // With the counter at 5, the record gets the id "5" and the counter moves to 6.
    const [{ [counter]: nextId }] = txGetContext({ tx })
    txAddRecords({ tx, name, records: [{ ...record, id: String(nextId), createdAt: Date.now() }] })
    await txUpdateContext({ tx, updater: (context) => Object.assign(context, { [counter]: nextId + 1 }) })
  })
