import { secp256k1 } from '@noble/curves/secp256k1.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { CompactSize } from '@scure/btc-signer'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { BtcForkNetwork } from '../sdk/btcForkNetworks'
import { pubkeyToPayment } from '../sdk/payments'

// The signature is 65 bytes, of which the first names the key among those that fit, and the kind of address. By BIP-137:
// 27 legacy with a long key, 31 legacy, 35 nested segwit, 39 native segwit, each with three more. Many programs write 31
// for every address.
const LENGTH = 65
const FIRST = 27
const FIRST_SHORT = 31
const LAST = 42

const firstBytes: Partial<Record<EAddressEncodings, number>> = {
  [EAddressEncodings.P2SH_P2WPKH]: 35,
  [EAddressEncodings.P2WPKH]: 39,
}

function hashText({ network, message }: { network: BtcForkNetwork; message: string }): Uint8Array {
  const parts = [network.messagePrefix, message].map(bytesHelpers.utf8ToBytes)
  const bytes = parts.flatMap((part) => [...CompactSize.encode(BigInt(part.length)), ...part])
  return sha256(sha256(Uint8Array.from(bytes)))
}

export const isEcdsaMessageSignature = (signature: Uint8Array): boolean =>
  signature.length === LENGTH && (signature[0] ?? 0) >= FIRST && (signature[0] ?? 0) <= LAST

export function signEcdsaMessage({
  network,
  message,
  privateKey,
  encoding,
}: {
  network: BtcForkNetwork
  message: string
  privateKey: Uint8Array
  /** Missing: the signature doesn't name the kind of address. */
  encoding?: EAddressEncodings
}): Uint8Array {
  const options = { prehash: false, format: 'recovered' } as const
  const [recovery = 0, ...signature] = secp256k1.sign(hashText({ network, message }), privateKey, options)
  const firstByte = (encoding && firstBytes[encoding]) ?? FIRST_SHORT
  return Uint8Array.of(firstByte + recovery, ...signature)
}

/** Whether the key that signed is the address's. */
export function verifyEcdsaMessage({
  network,
  message,
  signature: [firstByte = 0, ...signature],
  address,
  encoding,
}: {
  network: BtcForkNetwork
  message: string
  signature: Uint8Array
  address: string
  encoding: EAddressEncodings
}): boolean {
  const recovery = (firstByte - FIRST) & 3
  const recovered = Uint8Array.of(recovery, ...signature)
  const short = secp256k1.recoverPublicKey(recovered, hashText({ network, message }), { prehash: false })
  const isLong = firstByte < FIRST_SHORT
  const pubkey = isLong ? secp256k1.Point.fromBytes(short).toBytes(false) : short
  if (isLong && encoding !== EAddressEncodings.P2PKH) return false
  return pubkeyToPayment({ pubkey, encoding, network }).address === address
}
