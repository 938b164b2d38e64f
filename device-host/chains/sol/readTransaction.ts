/*
 * Decodes a transaction's base64 wire form into its message, id and signers, and turns whatever
 * goes wrong on the way into one ServerError.
 */
import {
  getBase58Decoder,
  getBase64Encoder,
  getCompiledTransactionMessageDecoder,
  getTransactionDecoder,
} from '@solana/kit'
import type {
  CompiledTransactionMessage,
  CompiledTransactionMessageWithLifetime,
  Transaction,
} from '@solana/kit'
import { ServerError } from '../../services/ServerError'

export type ReadTransaction = {
  transaction: Transaction
  message: CompiledTransactionMessage & CompiledTransactionMessageWithLifetime
  /** The first signature, which is also the transaction's id. */
  signature: string
  /** Whose signatures it takes. */
  signers: string[]
  /**
   * Tells only that no signature is missing. Whether they are valid isn't checked here.
   */
  isSigned: boolean
}

/** The code with which a node refuses what it can't read. */
const refusal = -32602

const decode = (bytes: Uint8Array): ReadTransaction => {
  const transaction = getTransactionDecoder().decode(bytes)
  // Keyed by signer in the order of the message, with null for a missing signature. The fee payer
  // comes first, so its signature is the id.
  const signatures = Object.values(transaction.signatures)
  return {
    transaction,
    message: getCompiledTransactionMessageDecoder().decode(transaction.messageBytes),
    signature: getBase58Decoder().decode(signatures[0] ?? new Uint8Array(64)),
    signers: Object.keys(transaction.signatures),
    isSigned: signatures.every((signature) => signature !== null),
  }
}

export const readTransaction = (wire: string): ReadTransaction => {
  try {
    // An encoder of this library goes from a value to bytes, so encoding is what reads the base64
    // text.
    return decode(new Uint8Array(getBase64Encoder().encode(wire)))
  } catch {
    throw new ServerError({ code: refusal, message: 'invalid transaction: failed to deserialize' })
  }
}
