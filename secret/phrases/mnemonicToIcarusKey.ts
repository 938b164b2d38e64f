import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { toBufferSource } from '../crypto/toBufferSource'
import { mnemonicToEntropy } from './bip39'

/**
 * Cardano's root of a phrase, by CIP-3 (Icarus): 64 bytes of private key, and the chain code. Unlike BIP39's seed, it
 * is stretched from the phrase's entropy.
 */
export async function mnemonicToIcarusKey(mnemonic: string, passphrase = ''): Promise<Uint8Array> {
  const entropy = mnemonicToEntropy(mnemonic)
  // One zero byte counts as no passphrase, and not every engine takes an empty one.
  const secret = bytesHelpers.utf8ToBytes(passphrase || '\0')
  const key = await crypto.subtle.importKey('raw', toBufferSource(secret), 'PBKDF2', false, ['deriveBits'])
  const algorithm = { name: 'PBKDF2', hash: 'SHA-512', salt: toBufferSource(entropy), iterations: 4096 }
  const root = new Uint8Array(await crypto.subtle.deriveBits(algorithm, key, 96 * 8))
  entropy.fill(0)
  const [first = 0, last = 0] = [root[0], root[31]]
  root[0] = first & 0b1111_1000
  root[31] = (last & 0b0001_1111) | 0b0100_0000
  return root
}
