/*
 * Puts one signature into an encoded transaction and gives it back ready to send, with its id.
 */
import { address, getBase64EncodedWireTransaction, signatureBytes } from '@solana/kit'
import type { Transaction } from '@solana/kit'
import type { SignedTx } from '@shared/types/signedTx'
import { readEncodedTx, readTxid } from '../transactions/encodedTx'

/** What others have signed stays. */
export function attachSignature({
  encodedTx,
  signerAddress,
  signature,
}: {
  encodedTx: unknown
  signerAddress: string
  signature: Uint8Array
}): SignedTx {
  const { messageBytes, signatures } = readEncodedTx(encodedTx)
  const signed: Transaction = {
    messageBytes,
    signatures: { ...signatures, [address(signerAddress)]: signatureBytes(signature) },
  }
  // The id is read after the signature is in, since a Solana transaction is known by its first
  // signature. The encodedTx stays as it came.
  return { txid: readTxid(signed), rawTx: getBase64EncodedWireTransaction(signed), encodedTx }
}
