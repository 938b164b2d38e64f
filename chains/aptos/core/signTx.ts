import { deriveTransactionType, generateSigningMessageForTransaction } from '@aptos-labs/ts-sdk'
import { ed25519 } from '@noble/curves/ed25519.js'
import { KelvraLocalError, SignedOtherwiseError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { buildSignedTx } from '../transactions/buildSignedTx'
import { deserializeTransaction } from '../transactions/deserializeTransaction'
import { listSigners } from '../transactions/listSigners'

const { bytesToHex, hexToBytes } = bytesHelpers

/** What a signature covers, with what the network puts before it, and without. */
type ToSign = { message: Uint8Array; bytes: Uint8Array; hasOthers: boolean }

/** Whoever has the key signs: the app or a device. Refuses the signature of another key, or under something else. */
export async function signTx({
  unsignedTx: { encodedTx, rawTxUnsigned = '' },
  address,
  publicKey,
  sign,
}: {
  unsignedTx: UnsignedTx
  /** Of the account that signs. */
  address: string
  publicKey: string
  sign: (toSign: ToSign) => Uint8Array | Promise<Uint8Array>
}): Promise<SignedTx> {
  const transaction = deserializeTransaction(rawTxUnsigned)
  const signers = listSigners(transaction)
  if (!signers.includes(address)) {
    throw new KelvraLocalError(`The transaction is from ${signers.join()}, not from ${address}`)
  }
  const message = generateSigningMessageForTransaction(transaction)
  const signature = await sign({
    message,
    bytes: deriveTransactionType(transaction).bcsToBytes(),
    hasOthers: Boolean(transaction.feePayerAddress ?? transaction.secondarySignerAddresses),
  })
  if (signature.length !== 64 || !ed25519.verify(signature, message, hexToBytes(publicKey))) {
    throw new SignedOtherwiseError(`The signature isn’t that of ${address}`)
  }
  return { ...buildSignedTx({ transaction, publicKey, signature: bytesToHex(signature) }), encodedTx }
}
