/*
 * Turns a recovery phrase and a path into an ed25519 key pair. The phrase's seed becomes a master
 * node, and each number in the path then derives one child from the node before it, so their order
 * decides the result. All three parts of a node go into its children, but only the left half of
 * the last one is returned, as the private key.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { hmac } from '@noble/hashes/hmac.js'
import { sha256, sha512 } from '@noble/hashes/sha2.js'
import { mnemonicToSeedSync, validateMnemonic } from '@secret/phrasesAndKeys'
import { Expect24WordsMnemonicError, InvalidMnemonic, KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

/** 96 bytes: both halves of a key, and what its children are derived with. */
type Node = { left: Uint8Array; right: Uint8Array; chainCode: Uint8Array }

const { bytesToHex, utf8ToBytes } = bytesHelpers
/**
 * Added to each index, so a path gives the same keys with or without its apostrophes: 44 and 44'
 * both become 2147483692.
 */
const HARDENED = 2 ** 31
const masterKey = utf8ToBytes('ed25519 seed')

/**
 * The first byte counts least: 01 02 is read as 0x0201, or 513.
 */
const toNumber = (bytes: Uint8Array): bigint => BigInt(`0x${bytesToHex(bytes.toReversed())}`)
/** The last byte first; what doesn't fit into 32 bytes is dropped. */
const toBytes = (number: bigint): Uint8Array =>
  Uint8Array.from({ length: 32 }, (_, index) => Number((number >> BigInt(8 * index)) & 255n))

function createMaster(seed: Uint8Array): Node {
  const chainCode = hmac(sha256, masterKey, Uint8Array.of(1, ...seed))
  let key = hmac(sha512, masterKey, seed)
  // Hashes again until bit 5 of the last byte is clear, as the derivation scheme demands of a
  // master key.
  while ((key[31] ?? 0) & 0b0010_0000) key = hmac(sha512, masterKey, key)
  const left = key.slice(0, 32)
  // Makes the number a multiple of 8. The next line clears its highest bit and sets the one below:
  // 0xdf becomes 0x5f.
  left[0] = (left[0] ?? 0) & 0b1111_1000
  left[31] = ((left[31] ?? 0) & 0b0111_1111) | 0b0100_0000
  return { left, right: key.slice(32), chainCode }
}

function deriveChild({ left, right, chainCode }: Node, index: number): Node {
  // The index takes four bytes, lowest first: 44 hardened is 2c 00 00 80. The leading 0 or 1 below
  // keeps the key's change apart from the chain code.
  const place = [...left, ...right, ...toBytes(BigInt(index)).slice(0, 4)]
  const change = hmac(sha512, chainCode, Uint8Array.of(0, ...place))
  // Only 28 bytes of the change are added, times 8, so the left half stays a multiple of 8.
  return {
    left: toBytes(toNumber(left) + toNumber(change.slice(0, 28)) * 8n),
    right: toBytes(toNumber(right) + toNumber(change.slice(32))),
    chainCode: hmac(sha512, chainCode, Uint8Array.of(1, ...place)).slice(32),
  }
}

/** The keys that older hardware wallets have of a phrase, derived by BIP32-Ed25519. The 25th word is a password. */
export function derivationHdLedger({ mnemonic, path }: { mnemonic: string; path: string }): {
  privateKey: string
  publicKey: string
} {
  const words = mnemonic.trim().split(/\s+/)
  if (words.length !== 24 && words.length !== 25) throw new Expect24WordsMnemonicError()
  const phrase = words.slice(0, 24).join(' ')
  if (!validateMnemonic(phrase)) throw new InvalidMnemonic()
  // At least one index is required, so the master key itself is never returned.
  if (!/^m(\/\d+'?)+$/.test(path)) throw new KelvraLocalError(`Not a derivation path: ${path}`)
  const indexes = path.match(/\d+/g) ?? []
  const { left: seed } = indexes.reduce(
    (node, index) => deriveChild(node, Number(index) + HARDENED),
    createMaster(mnemonicToSeedSync(phrase, words[24])),
  )
  return { privateKey: bytesToHex(seed), publicKey: bytesToHex(ed25519.getPublicKey(seed)) }
}
