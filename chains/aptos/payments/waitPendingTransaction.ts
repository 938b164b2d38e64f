import { KelvraError, KelvraInternalError } from '@shared/errors'
import { quoting } from '@shared/errors/quoteNode'
import { wait as waitMs } from '@shared/helpers/timingHelpers'
import type { AptosClient } from '../client/AptosClient'

const intervalMs = 1000

/** What the user himself can do something about. */
const accountProblems =
  /EACCOUNT_DOES_NOT_EXIST|EINSUFFICIENT_BALANCE|INSUFFICIENT_BALANCE_FOR_TRANSACTION_FEE|ECOIN_STORE_NOT_PUBLISHED|ECOLLECTION_(ALREADY_EXISTS|NOT_PUBLISHED)|ETOKEN_DATA_ALREADY_EXISTS/

const convertRpcError = (words: string): KelvraError =>
  quoting(accountProblems.test(words) ? new KelvraInternalError(words) : new KelvraError(words))

/** Gives a transaction as the node tells it, once it is in a block. Rejects when it has failed there. */
export async function waitPendingTransaction({
  client,
  txid,
  retries = 10,
  wait = waitMs,
}: {
  client: Pick<AptosClient, 'getTransactionByHash'>
  txid: string
  retries?: number
  wait?: (ms: number) => Promise<unknown>
}): Promise<Record<string, unknown>> {
  for (let asked = 0; asked <= retries; asked++) {
    if (asked > 0) await wait(intervalMs)
    const transaction = await client.getTransactionByHash(txid)
    if (transaction?.success === true) return transaction
    if (transaction?.success === false) throw convertRpcError(String(transaction.vm_status ?? ''))
  }
  throw new KelvraError('transaction timeout')
}
