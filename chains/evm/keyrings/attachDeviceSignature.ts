/*
 * Turns an unsigned transaction and a device's r, s and v into raw bytes and a transaction id. All
 * of it runs in one callback, so whatever ethers or the signer check throws passes through
 * `readDeviceSigned`.
 */
import { Signature } from 'ethers'
import type { Transaction } from 'ethers'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import type { SignedTx } from '@shared/types/signedTx'
import { readDeviceSigned } from '../../base/hardware/readDeviceSigned'
import { verifyEvmSignedTxMatched } from './verifyEvmSignedTxMatched'

/** Puts a device's signature under the transaction that it was shown, and checks that the account made it. */
export function attachDeviceSignature({
  transaction,
  signature,
  signerAddress,
  encodedTx,
}: {
  transaction: Transaction
  signature: { r: string; s: string; v: string }
  signerAddress: string
  encodedTx: EvmEncodedTx
}): SignedTx<EvmEncodedTx> {
  return readDeviceSigned(() => {
    // Setting a signature changes the object, so the caller's transaction is left unsigned.
    const signed = transaction.clone()
    signed.signature = Signature.from(signature)
    const { hash, serialized: rawTx } = signed
    const txid = hash ?? ''
    verifyEvmSignedTxMatched({ signerAddress, rawTx, txid, signature })
    return { txid, rawTx, encodedTx }
  })
}
