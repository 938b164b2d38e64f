/*
 * Turns the blob that a device gives back into a SignedTx, or throws. The key and the signature
 * are set aside, and readEncodedTx refuses the other fields unless they make a plain payment.
 * These are compared with the payment asked for, and then the signature is checked against its
 * account. The txid is made only after both checks have passed.
 */
import { secp256k1 } from '@noble/curves/secp256k1.js'
import { decode, encode } from 'ripple-binary-codec'
import { SignedOtherwiseError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { writeAddress } from '../addresses/writeAddress'
import { readEncodedTx } from '../transactions/encodedTx'
import type { XrpEncodedTx } from '../transactions/encodedTx'
import { hashForSigning, hashSignedTx } from '../core/hashes'

const { hexToBytes } = bytesHelpers

/** Takes signed bytes from a device only for the payment that it was asked for, and with the account's signature. */
export function readDeviceTx({
  serializedTx,
  payment,
}: {
  serializedTx: string
  payment: XrpEncodedTx
}): SignedTx<XrpEncodedTx> {
  const rawTx = serializedTx.toUpperCase()
  const { SigningPubKey: publicKey, TxnSignature: signature, ...fields } = decode(rawTx)
  const signed = readEncodedTx(fields)
  // Encoding puts the fields in one fixed order, so key order can't cause a difference. Flags are
  // levelled on both sides because a device may set FULLY_CANONICAL where the payment has none.
  if (encode({ ...signed, Flags: 0 }) !== encode({ ...payment, Flags: 0 })) {
    throw new SignedOtherwiseError('The device signed another payment than asked for')
  }
  const SigningPubKey = String(publicKey)
  // The key must give the account's address, and the signature must fit that key. The hash covers
  // `signed` with the device's own Flags, since those are what it signed; `prehash: false` keeps
  // verify from hashing a second time.
  const isOwn =
    writeAddress(SigningPubKey) === payment.Account &&
    secp256k1.verify(
      hexToBytes(String(signature)),
      hashForSigning({ ...signed, SigningPubKey }),
      hexToBytes(SigningPubKey),
      { prehash: false, format: 'der' },
    )
  if (!isOwn) throw new SignedOtherwiseError(`The signature isn’t that of ${payment.Account}`)
  return { txid: hashSignedTx(rawTx), rawTx, encodedTx: payment }
}
