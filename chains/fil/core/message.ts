import { blake2b } from '@noble/hashes/blake2.js'
import { concatBytes } from '@noble/hashes/utils.js'
import { base32nopad, base64 } from '@scure/base'
import { KelvraLocalError } from '@shared/errors'
import { readCbor, writeCbor } from '@shared/cbor/cbor'
import type { CborValue } from '@shared/cbor/cbor'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { parseAddress, writeAddress } from '../addresses/filAddress'
import { readEncodedTx, type FilEncodedTx } from '../transactions/encodedTx'

// Messages by the Filecoin specification, in CBOR.

/** A content id of version 1, for CBOR, by a BLAKE2b-256 hash. */
const cidHead = Uint8Array.of(0x01, 0x71, 0xa0, 0xe4, 0x02, 0x20)

export const getCID = (message: Uint8Array): Uint8Array =>
  concatBytes(cidHead, blake2b(message, { dkLen: 32 }))

/** What a signature is for. */
export const getDigest = (message: Uint8Array): Uint8Array => blake2b(getCID(message), { dkLen: 32 })

/** As nodes write it. */
const writeCID = (cid: Uint8Array): string => `b${base32nopad.encode(cid).toLowerCase()}`

const listFields = (message: FilEncodedTx): CborValue => [
  0n,
  parseAddress(message.To).bytes,
  parseAddress(message.From).bytes,
  BigInt(message.Nonce),
  writeUnits(message.Value),
  BigInt(message.GasLimit),
  writeUnits(message.GasFeeCap),
  writeUnits(message.GasPremium),
  BigInt(message.Method),
  base64.decode(message.Params),
]

/** Behind a sign, which is always a plus here. Zero has no bytes. */
function writeUnits(text: string): Uint8Array {
  const digits = BigInt(text).toString(16)
  if (digits === '0') return new Uint8Array()
  return bytesHelpers.hexToBytes(`00${digits.padStart(digits.length + (digits.length % 2), '0')}`)
}

export const writeMessage = (message: FilEncodedTx): Uint8Array => writeCbor(listFields(message))

/** The inverse. Messages don't say which network they are for. */
export function readMessage({ bytes, isTestnet }: { bytes: Uint8Array; isTestnet: boolean }): FilEncodedTx {
  const fields = readCbor(bytes)
  const [, to, from, nonce, value, gasLimit, gasFeeCap, gasPremium, method, params] = Array.isArray(fields)
    ? fields
    : []
  const read = (field: CborValue = null): Uint8Array => {
    if (field instanceof Uint8Array) return field
    throw new KelvraLocalError('Not a message of Filecoin')
  }
  const readUnits = (field?: CborValue) => String(BigInt(`0x0${bytesHelpers.bytesToHex(read(field))}`))
  return readEncodedTx({
    To: writeAddress({ bytes: read(to), isTestnet }),
    From: writeAddress({ bytes: read(from), isTestnet }),
    Nonce: Number(nonce),
    Value: readUnits(value),
    GasLimit: Number(gasLimit),
    GasFeeCap: readUnits(gasFeeCap),
    GasPremium: readUnits(gasPremium),
    Method: Number(method),
    Params: base64.encode(read(params)),
  })
}

/** The number of this kind of signature, secp256k1. */
const signatureType = 1

/** In the form that nodes take, and with its id. */
export function attachSignature({ message, signature }: { message: FilEncodedTx; signature: Uint8Array }): {
  txid: string
  rawTx: string
} {
  const bytes = writeCbor([listFields(message), Uint8Array.of(signatureType, ...signature)])
  const Signature = { Type: signatureType, Data: base64.encode(signature) }
  return { txid: writeCID(getCID(bytes)), rawTx: JSON.stringify({ Message: message, Signature }) }
}
