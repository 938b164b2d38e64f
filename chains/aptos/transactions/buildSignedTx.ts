import {
  Ed25519PublicKey,
  Ed25519Signature,
  SignedTransaction,
  TransactionAuthenticatorEd25519,
} from '@aptos-labs/ts-sdk'
import type { AnyRawTransaction } from '@aptos-labs/ts-sdk'
import { sha3_256 } from '@noble/hashes/sha3.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

// Ids by the rule for hashes in the code of Aptos's nodes, `aptos_crypto::hash`.

const { bytesToHex, utf8ToBytes } = bytesHelpers

/** Before the bytes that the id is made of. The zero says that a user has signed it, and not the network itself. */
const idPrefix = Uint8Array.from([...sha3_256(utf8ToBytes('APTOS::Transaction')), 0])

/** The id that signed bytes have on the network. */
export const getTxid = (bytes: Uint8Array): string =>
  `0x${bytesToHex(sha3_256(Uint8Array.from([...idPrefix, ...bytes])))}`

/** What goes to the network, and the id that it will have there. The keys of others who sign it aren't included. */
export function buildSignedTx({
  transaction: { rawTransaction },
  publicKey,
  signature,
}: {
  transaction: AnyRawTransaction
  /** Hex, as the signature is. */
  publicKey: string
  signature: string
}): { txid: string; rawTx: string } {
  const authenticator = new TransactionAuthenticatorEd25519(
    new Ed25519PublicKey(publicKey),
    new Ed25519Signature(signature),
  )
  const bytes = new SignedTransaction(rawTransaction, authenticator).bcsToBytes()
  return { txid: getTxid(bytes), rawTx: bytesToHex(bytes) }
}
