import { secp256k1 } from '@noble/curves/secp256k1.js'
import { SignedOtherwiseError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { parseAddress, writeKeyAddress } from '../addresses/filAddress'
import { readEncodedTx } from '../transactions/encodedTx'
import { attachSignature, getDigest, writeMessage } from './message'

/** Whoever has the key signs: the app or a device. Refuses the signature of another key, or under something else. */
export async function signTx({
  encodedTx,
  sign,
}: {
  encodedTx: unknown
  /** Gives 65 bytes, of which the last tells the key among those that fit. */
  sign: (message: { bytes: Uint8Array; digest: Uint8Array }) => Uint8Array | Promise<Uint8Array>
}): Promise<SignedTx> {
  const message = readEncodedTx(encodedTx)
  const bytes = writeMessage(message)
  const digest = getDigest(bytes)
  const signature = await sign({ bytes, digest })
  const { isTestnet } = parseAddress(message.From)
  if (findSigner({ signature, digest, isTestnet }) !== message.From) {
    throw new SignedOtherwiseError(`The signature isn’t that of ${message.From}`)
  }
  return { ...attachSignature({ message, signature }), encodedTx }
}

function findSigner({
  signature,
  digest,
  isTestnet,
}: {
  signature: Uint8Array
  digest: Uint8Array
  isTestnet: boolean
}): string | undefined {
  try {
    const recovered = Uint8Array.of(signature[64] ?? 0, ...signature.subarray(0, 64))
    const key = secp256k1.recoverPublicKey(recovered, digest, { prehash: false })
    return writeKeyAddress({ publicKey: bytesHelpers.bytesToHex(key), isTestnet })
  } catch {
    return undefined
  }
}
