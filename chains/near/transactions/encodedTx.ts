/*
 * Writes NEAR transactions as Base64 and reads them back. The reader takes only the very text that
 * the writer would give for the same transaction.
 */
import { decodeTransaction, encodeTransaction } from '@near-js/transactions'
import type { Transaction } from '@near-js/transactions'
import { base64 } from '@scure/base'
import { KelvraLocalError } from '@shared/errors'

/** Transactions travel through the app as Base64. */
export const serializeTransaction = (transaction: Transaction): string =>
  base64.encode(encodeTransaction(transaction))

export function deserializeTransaction(encodedTx: unknown): Transaction {
  if (typeof encodedTx !== 'string') throw new KelvraLocalError('Not a NEAR transaction')
  // Text that isn't Base64, or bytes that don't decode, throw the libraries' own errors here, not
  // a KelvraLocalError.
  const transaction = decodeTransaction(base64.decode(encodedTx))
  // What follows the transaction wouldn't be shown.
  if (serializeTransaction(transaction) === encodedTx) return transaction
  throw new KelvraLocalError('Not a whole NEAR transaction')
}
