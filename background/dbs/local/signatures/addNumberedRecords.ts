/*
 * Adds a list of records in one write transaction, numbered in list order. The counter is read
 * once and moved on by the length of the list before the transaction ends, so overlapping calls
 * can't share a number.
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

export const addNumberedRecords = <Name extends keyof typeof counters>({
  db,
  name,
  records,
}: {
  db: LocalDatabase
  name: Name
  /** All but the id and the time. */
  records: readonly Partial<LocalDbRecords[Name]>[]
}): Promise<void> =>
  db.write(async (tx) => {
    const counter = counters[name]
    const [{ [counter]: nextId }] = txGetContext({ tx })
    // One time for the whole list, so only the ids tell its records apart in order.
    const createdAt = Date.now()
    // With the counter at 4, three records get "4", "5" and "6" and the counter becomes 7; an
    // empty list leaves it at 4.
    const numbered = records.map((record, index) => ({ ...record, id: String(nextId + index), createdAt }))
    txAddRecords({ tx, name, records: numbered })
    const next = nextId + records.length
    await txUpdateContext({ tx, updater: (context) => Object.assign(context, { [counter]: next }) })
  })
