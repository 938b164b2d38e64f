/*
 * Packs a BIP39 phrase into hex texts for storage and unpacks the entropy text into the phrase
 * again. That text holds one byte for the word list, one for the entropy's length, the entropy,
 * and filler up to 34 bytes in all. Reading relies on the length byte to leave the filler out.
 */
import { concatBytes, randomBytes } from '@noble/hashes/utils.js'
import { InvalidMnemonic, KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { RevealableSeed } from '@shared/types/revealableSeed'
import { entropyToMnemonic, mnemonicToEntropy, mnemonicToSeedSync } from './bip39'

const ENGLISH = 1
const ENTROPY_LENGTHS = [16, 20, 24, 28, 32]
const MAX_ENTROPY_LENGTH = 32

/** Filler makes all entropies equally long, so that the encrypted text doesn't tell the number of words. */
export function mnemonicToRevealableSeed(mnemonic: string, passphrase?: string): RevealableSeed {
  try {
    const entropy = mnemonicToEntropy(mnemonic)
    const filler = randomBytes(MAX_ENTROPY_LENGTH - entropy.length)
    const prefixed = concatBytes(Uint8Array.of(ENGLISH, entropy.length), entropy, filler)
    const seed = mnemonicToSeedSync(mnemonic, passphrase)
    const rs = {
      entropyWithLangPrefixed: bytesHelpers.bytesToHex(prefixed),
      seed: bytesHelpers.bytesToHex(seed),
    }
    // Comes after the hex texts are made, since it wipes the arrays they are read from.
    for (const secret of [entropy, prefixed, seed]) secret.fill(0)
    return rs
  } catch {
    throw new InvalidMnemonic()
  }
}

export function revealEntropyToMnemonic(entropyWithLangPrefixed: Uint8Array | string): string {
  const bytes = bytesHelpers.toBuffer(entropyWithLangPrefixed)
  const [wordList, length = 0] = bytes
  // A text cut short gives fewer bytes here without an error, hence the comparison with the length
  // below.
  const entropy = bytes.subarray(2, 2 + length)
  if (wordList !== ENGLISH || !ENTROPY_LENGTHS.includes(length) || entropy.length < length) {
    throw new KelvraLocalError('invalid entropy')
  }
  return entropyToMnemonic(entropy)
}
