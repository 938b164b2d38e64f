import { Transaction } from '@mysten/sui/transactions'
import { KelvraInternalError } from '@shared/errors'
import { readFields } from '@shared/helpers/readFields'
import type { SuiDialect } from '../SuiDialect'

export type EncodedTxSui = {
  /** As the chain's library writes it, perhaps without what only the network can complete. */
  rawTx: string
  sender: string
  /** What a node of the user's own is to wait for. */
  requestType?: string
  /** Somebody else pays the fee, and has signed the transaction as it is. */
  disableEditTx?: boolean
}

export function readEncodedTx(encodedTx: unknown): EncodedTxSui {
  const { rawTx, sender, requestType, disableEditTx } = readFields(encodedTx)
  if (typeof rawTx !== 'string' || typeof sender !== 'string') {
    throw new KelvraInternalError('Not a transaction of this chain')
  }
  return {
    rawTx,
    sender,
    ...(typeof requestType === 'string' && { requestType }),
    ...(disableEditTx === true && { disableEditTx }),
  }
}

export function readTransaction(encodedTx: unknown, dialect: SuiDialect): Transaction {
  const { rawTx, sender } = readEncodedTx(encodedTx)
  const tx = Transaction.from(dialect.readAllAddresses(rawTx))
  const address = dialect.readAddress(sender)
  if (address) tx.setSenderIfNotSet(address)
  return tx
}
