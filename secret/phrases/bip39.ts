/*
 * Binds the BIP39 library to one word list, so that callers never pass a list, and adds a seed
 * derivation that the hidden page may take over. The re-exported seed functions take no word list
 * and so can't tell a wrong word or checksum.
 */
import * as bip39 from '@scure/bip39'
import { wordlist } from '@scure/bip39/wordlists/english.js'
import { InvalidMnemonic } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { getWebembedSecretApi } from '../webembed'

// BIP39 with the English word list, the only one.

export { mnemonicToSeed, mnemonicToSeedSync } from '@scure/bip39'

/** 128 bits make 12 words, 256 make 24. */
export const generateMnemonic = (strength?: number): string => bip39.generateMnemonic(wordlist, strength)

export const validateMnemonic = (mnemonic: string): boolean => bip39.validateMnemonic(mnemonic, wordlist)

export const mnemonicToEntropy = (mnemonic: string): Uint8Array => bip39.mnemonicToEntropy(mnemonic, wordlist)

export const entropyToMnemonic = (entropy: Uint8Array): string => bip39.entropyToMnemonic(entropy, wordlist)

/** The 64-byte seed, worked out off this thread. */
export async function mnemonicToSeedAsync({
  mnemonic,
  passphrase,
  useWebembedApi = true,
}: {
  mnemonic: string
  passphrase?: string
  useWebembedApi?: boolean
}): Promise<Uint8Array> {
  const page = useWebembedApi ? getWebembedSecretApi() : undefined
  // The page answers in hex, and the phrase goes to it without the check below.
  if (page) return bytesHelpers.hexToBytes(await page.mnemonicToSeedAsync({ mnemonic, passphrase }))
  // Stretching accepts wrong words too, and would quietly give the seed of some other wallet.
  if (!validateMnemonic(mnemonic)) throw new InvalidMnemonic()
  return bip39.mnemonicToSeedWebcrypto(mnemonic, passphrase)
}
