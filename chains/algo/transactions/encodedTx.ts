import { base64 } from '@scure/base'
import { decodeUnsignedTransaction, encodeUnsignedTransaction } from 'algosdk'
import type { Transaction } from 'algosdk'
import { KelvraInternalError } from '@shared/errors'

/** A transaction in the network's own form, as base64. A site may ask for a group, which gets into a block as a whole. */
export type AlgoEncodedTx = string | string[]

export function readEncodedTx(encodedTx: unknown): Transaction[] {
  const texts: unknown[] = Array.isArray(encodedTx) ? encodedTx : [encodedTx]
  try {
    if (texts.length > 0) return texts.map((text) => decodeUnsignedTransaction(base64.decode(String(text))))
  } catch {
    // Told below.
  }
  throw new KelvraInternalError('Not an Algorand transaction')
}

export const writeEncodedTx = (tx: Transaction): string => base64.encode(encodeUnsignedTransaction(tx))
