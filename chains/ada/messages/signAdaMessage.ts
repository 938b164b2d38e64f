/*
 * Signs a text for a site in the COSE form that CIP-8 lays down. The protected header, with the
 * algorithm and the address, is written first; it is signed together with the payload, and both go
 * into the result beside the signature. The signing itself is left to the caller's function, which
 * also hands over the public key.
 */
import { writeCbor } from '@shared/cbor/cbor'
import type { CborValue } from '@shared/cbor/cbor'
import { EMessageTypesCommon } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'

const { bytesToHex, hexToBytes, utf8ToBytes } = bytesHelpers

/** Numbers by which the format (CIP-8, on COSE) knows what it holds. */
const fields = { algorithm: 1n, keyType: 1n, keyAlgorithm: 3n, curve: -1n, publicKey: -2n }
const [EDDSA, OCTET_KEY, ED25519] = [-8n, 1n, 6n]

export const readMessage = ({ type, message }: UnsignedMessage) =>
  type === EMessageTypesCommon.SIMPLE_SIGN ? utf8ToBytes(message) : hexToBytes(message)

/** Gives what sites take for a signed text: the signature with all that it is for, and the key. */
export function signAdaMessage({
  unsignedMsg,
  address,
  sign,
}: {
  unsignedMsg: UnsignedMessage
  address: Uint8Array
  sign: (bytes: Uint8Array) => { publicKey: Uint8Array; signature: Uint8Array }
}): { signature: string; key: string } {
  const payload = readMessage(unsignedMsg)
  const header = writeCbor(
    new Map<CborValue, CborValue>([
      [fields.algorithm, EDDSA],
      ['address', address],
    ]),
  )
  // The header goes in as finished bytes, and the very same bytes are put into the result: a
  // checker rebuilds this list from them, and one differing byte would spoil the signature.
  const { publicKey, signature } = sign(writeCbor(['Signature1', header, new Uint8Array(), payload]))
  const key = new Map<CborValue, CborValue>([
    [fields.keyType, OCTET_KEY],
    [fields.keyAlgorithm, EDDSA],
    [fields.curve, ED25519],
    [fields.publicKey, publicKey],
  ])
  // The note on hashing stands outside the signed bytes; it says that the payload is the message
  // itself.
  const signed = [header, new Map<CborValue, CborValue>([['hashed', false]]), payload, signature]
  return { signature: bytesToHex(writeCbor(signed)), key: bytesToHex(writeCbor(key)) }
}
