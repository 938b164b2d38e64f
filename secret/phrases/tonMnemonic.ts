/*
 * Validates TON phrases and derives their Ed25519 key pair, in the hidden page if there is one and
 * otherwise here. Both jobs go through the same stretching and differ only in salt and number of
 * rounds. The functions ending in Fn do the work in this process and never ask the page.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { hmac } from '@noble/hashes/hmac.js'
import { sha512 } from '@noble/hashes/sha2.js'
import { concatBytes } from '@noble/hashes/utils.js'
import { wordlist } from '@scure/bip39/wordlists/english.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { toBufferSource } from '../crypto/toBufferSource'
import { getWebembedSecretApi } from '../webembed'

// TON phrases use the words of BIP39, but neither its checksum nor its seed: TON's `tonlib` has the rules.

const SEED_ROUNDS = 100_000
/**
 * 100,000 / 256 is 390.625, so 390 rounds.
 */
const CHECK_ROUNDS = Math.floor(SEED_ROUNDS / 256)
const knownWords = new Set(wordlist)

export type TonKeyPair = {
  publicKey: Uint8Array
  /** The 32-byte private key, then the public key. */
  secretKey: Uint8Array
}

/** Whether all words are known and the phrase's check value, which one in 256 phrases has, is right. */
export async function tonValidateMnemonicFn(words: readonly string[]): Promise<boolean> {
  // The length is tested first because `every` is true for an empty list.
  if (words.length === 0 || !words.every((word) => knownWords.has(word))) return false
  const check = await stretch({ words, salt: 'TON seed version', iterations: CHECK_ROUNDS })
  return check[0] === 0
}

export async function tonMnemonicToKeyPairFn(words: readonly string[]): Promise<TonKeyPair> {
  const seed = await stretch({ words, salt: 'TON default seed', iterations: SEED_ROUNDS })
  const privateKey = seed.subarray(0, 32)
  const publicKey = ed25519.getPublicKey(privateKey)
  const secretKey = concatBytes(privateKey, publicKey)
  // The private key is a view into the seed and is wiped with it, so this must follow the copy
  // made by `concatBytes`.
  seed.fill(0)
  return { publicKey, secretKey }
}

export async function tonValidateMnemonic(words: readonly string[]): Promise<boolean> {
  return (getWebembedSecretApi()?.tonValidateMnemonic ?? tonValidateMnemonicFn)(words)
}

export async function tonMnemonicToKeyPair(words: readonly string[]): Promise<TonKeyPair> {
  const page = getWebembedSecretApi()
  if (!page) return tonMnemonicToKeyPairFn(words)
  const { publicKey, secretKey } = await page.tonMnemonicToKeyPair(words)
  // The secret key arrives as an object keyed by index. Integer keys are listed in ascending
  // order, so its values are the bytes in their right order.
  return {
    publicKey: bytesHelpers.hexToBytes(publicKey),
    secretKey: Uint8Array.from(Object.values(secretKey)),
  }
}

async function stretch({
  words,
  salt,
  iterations,
}: {
  words: readonly string[]
  salt: string
  iterations: number
}) {
  // The joined phrase is the HMAC key, so the order of the words and the single spaces between
  // them count.
  const entropy = hmac(sha512, bytesHelpers.utf8ToBytes(words.join(' ')), new Uint8Array())
  const key = await crypto.subtle.importKey('raw', toBufferSource(entropy), 'PBKDF2', false, ['deriveBits'])
  entropy.fill(0)
  const saltBytes = toBufferSource(bytesHelpers.utf8ToBytes(salt))
  const algorithm = { name: 'PBKDF2', hash: 'SHA-512', salt: saltBytes, iterations }
  // 512 bits are 64 bytes: the check reads the first one, the key pair the first 32.
  return new Uint8Array(await crypto.subtle.deriveBits(algorithm, key, 512))
}
