/*
 * Checks a device's message signature before it is handed on. It decodes the signature and key,
 * compares the payload, address and public key inside them with the account's own, and verifies
 * the proof over the rebuilt signed structure.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { readCbor, writeCbor } from '@shared/cbor/cbor'
import { SignedOtherwiseError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'
import { readDeviceSigned } from '../../base/hardware/readDeviceSigned'
import { getAddressBytes } from '../addresses/readAddress'
import { readMessage } from '../messages/signAdaMessage'

const { bytesToHex, hexToBytes } = bytesHelpers

/**
 * Decoded fields can be of any type, so anything but bytes counts as different.
 */
const isSame = (value: unknown, bytes: Uint8Array) =>
  value instanceof Uint8Array && bytesToHex(value) === bytesToHex(bytes)
/** By COSE, on which CIP-8 stands. */
const PUBLIC_KEY = -2n

/** The signature names itself what it is for: sites would take another text, address or key for the account's. */
export function checkDeviceMessage({
  signature,
  key,
  unsignedMsg,
  account: { address, pub },
}: {
  signature: string
  key: string
  unsignedMsg: UnsignedMessage
  account: { address: string; pub: string }
}): void {
  // What is expected comes from the account and the request, never from the answer.
  const [publicKey, message] = [hexToBytes(pub), readMessage(unsignedMsg)]
  // The header goes into the verified structure as the bytes received, because encoding its fields
  // again could change them and break the proof.
  const isOwn = readDeviceSigned(() => {
    const [parts, keyFields] = [signature, key].map((hex) => readCbor(hexToBytes(hex)))
    const [header, , payload, proof] = Array.isArray(parts) ? parts : []
    if (!(header instanceof Uint8Array) || !(proof instanceof Uint8Array)) return false
    const headerFields = readCbor(header)
    return (
      isSame(payload, message) &&
      headerFields instanceof Map &&
      isSame(headerFields.get('address'), getAddressBytes(address)) &&
      keyFields instanceof Map &&
      isSame(keyFields.get(PUBLIC_KEY), publicKey) &&
      ed25519.verify(proof, writeCbor(['Signature1', header, new Uint8Array(), message]), publicKey)
    )
  })
  if (!isOwn) throw new SignedOtherwiseError(`The signature isn’t that of ${address}`)
}
