/*
 * Checks a signed transaction in two steps and returns nothing if both hold. First the hash of the
 * raw bytes must equal the id, then the signer recovered from the unsigned hash and the given
 * signature must be the expected address.
 */
import { keccak256, recoverAddress, Signature, Transaction } from 'ethers'
import { SignedOtherwiseError } from '@shared/errors'

/** Refuses a transaction that isn't what its id says, or that another account signed. */
export function verifyEvmSignedTxMatched({
  signerAddress,
  rawTx,
  txid,
  signature,
}: {
  signerAddress: string
  rawTx: string
  txid: string
  signature: { r: string; s: string; v: string }
}): void {
  const hash = keccak256(rawTx)
  // Compared as text, so the id has to be in lower case with "0x", as keccak256 writes it.
  if (txid !== hash) throw new SignedOtherwiseError(`EVM txid not match: ${txid}, ${hash}`)
  const { unsignedHash } = Transaction.from(rawTx)
  const signer = recoverAddress(unsignedHash, Signature.from(signature)).toLowerCase()
  const expected = signerAddress.toLowerCase()
  if (signer !== expected) {
    throw new SignedOtherwiseError(`EVM Signer address not match: ${expected}, ${signer}`)
  }
}
