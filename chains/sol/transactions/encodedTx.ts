import { base58 } from '@scure/base'
import { getTransactionDecoder, getTransactionEncoder } from '@solana/kit'
import type { Transaction } from '@solana/kit'
import { KelvraInternalError } from '@shared/errors'

/** From the base58 text of the wire format in which the wallet hands Solana's transactions on. */
export function readEncodedTx(encodedTx: unknown): Transaction {
  try {
    if (typeof encodedTx === 'string') return getTransactionDecoder().decode(base58.decode(encodedTx))
  } catch {
    // Told below.
  }
  throw new KelvraInternalError('Not a Solana transaction')
}

/** A signature by somebody else would be worth nothing with another message. */
export const checkIsSigned = (encodedTx: unknown): boolean =>
  Object.values(readEncodedTx(encodedTx).signatures).some(Boolean)

/** Signatures that are missing stand as zeros. */
export const writeEncodedTx = (transaction: Transaction): string =>
  base58.encode(Uint8Array.from(getTransactionEncoder().encode(transaction)))

/** The payer's signature. Empty before there is one. */
export function readTxid({ signatures }: Pick<Transaction, 'signatures'>): string {
  const [signature] = Object.values(signatures)
  return signature ? base58.encode(Uint8Array.from(signature)) : ''
}
