import { secp256k1 } from '@noble/curves/secp256k1.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { DeviceState } from './DeviceState'

const { bytesToHex, hexToBytes, utf8ToBytes, textToHex, bytesToText } = bytesHelpers

type Owner = Pick<DeviceState, 'serialNumber' | 'isCounterfeit'>

const createKey = (owner: string) => sha256(utf8ToBytes(owner))
const sign = (message: Uint8Array, key: Uint8Array) => bytesToHex(secp256k1.sign(message, key))

/** A real maker keeps it to itself. */
const makerKey = createKey('Maker of simulated devices')
const deviceKey = ({ serialNumber }: Owner) => createKey(`Simulated device ${serialNumber}`)

const certified = (serialNumber: string, publicKey: string) =>
  utf8ToBytes(`Simulated device ${serialNumber} has the key ${publicKey}`)

/** Says which key is the device's, signed by its maker. */
export function certify(device: Owner): string {
  const { serialNumber, isCounterfeit } = device
  const publicKey = bytesToHex(secp256k1.getPublicKey(deviceKey(device)))
  const signer = isCounterfeit ? createKey('Counterfeiter') : makerKey
  const signature = sign(certified(serialNumber, publicKey), signer)
  return textToHex(JSON.stringify({ serialNumber, publicKey, signature }))
}

export const signChallenge = (device: Owner, challenge = ''): string =>
  sign(hexToBytes(challenge), deviceKey(device))

const verify = (signature: unknown, message: Uint8Array, publicKey: Uint8Array): boolean =>
  secp256k1.verify(hexToBytes(String(signature)), message, publicKey)

/** The maker's judgement of what a device answered to a challenge, which is text. */
export function checkProof({
  deviceType,
  data,
  cert,
  signature,
}: {
  deviceType: string
  data: string
  cert: string
  signature: string
}): boolean {
  try {
    const told: unknown = JSON.parse(bytesToText(hexToBytes(cert)))
    if (!isPlainObject(told)) return false
    const [serialNumber, publicKey] = [String(told.serialNumber), String(told.publicKey)]
    // These models sign a digest of the challenge's hex digits.
    const isDigest = deviceType.startsWith('tarnel')
    const challenge = isDigest ? sha256(utf8ToBytes(textToHex(data))) : utf8ToBytes(data)
    return (
      verify(told.signature, certified(serialNumber, publicKey), secp256k1.getPublicKey(makerKey)) &&
      verify(signature, challenge, hexToBytes(publicKey))
    )
  } catch {
    // What can't be read proves nothing.
    return false
  }
}
