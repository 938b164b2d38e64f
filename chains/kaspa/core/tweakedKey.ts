import { ecc, tapTweakHash, tweakPublicKey } from '@secret/phrasesAndKeys'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

const { bytesToHex, hexToBytes } = bytesHelpers

// The wallet's own accounts tweak their keys as Bitcoin's taproot does (BIP-341), for a tree without scripts. All keys
// are hex.

/** The x-only key of the compressed one. */
export function getTweakedPublicKey(publicKey: string): string {
  const tweaked = tweakPublicKey(hexToBytes(publicKey).slice(1))
  if (!tweaked) throw new KelvraLocalError('Public key tweak failed')
  return bytesToHex(tweaked.x)
}

export function getTweakedPrivateKey({
  privateKey,
  publicKey,
}: {
  privateKey: string
  publicKey: string
}): string {
  const [sign, ...x] = hexToBytes(publicKey)
  const key = hexToBytes(privateKey)
  const tweaked = ecc.privateAdd(sign === 3 ? ecc.privateNegate(key) : key, tapTweakHash(Uint8Array.from(x)))
  if (!tweaked) throw new KelvraLocalError('Private key tweak failed')
  return bytesToHex(tweaked)
}
