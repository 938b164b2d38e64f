import { concatBytes } from '@noble/hashes/utils.js'
import { bech32 } from '@scure/base'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { getPublicNode } from './keyNodes'
import type { PrivateNode } from './keyNodes'

const { bytesToHex, bytesToText, hexToBytes, utf8ToBytes } = bytesHelpers

/** An exported key opens the whole phrase's accounts, and names one of them. */
export type ImportedKey = { root: PrivateNode; /** Digits. */ index: string }

const PREFIX = 'xprv'
const KEY = 64
const CODE = 32

export const writeKeyText = ({ root, index }: ImportedKey): string =>
  bech32.encode(PREFIX, bech32.toWords(concatBytes(root.key, root.chainCode, utf8ToBytes(index))), false)

/** Nothing for what is no such key. */
export function readKeyText(text: string): ImportedKey | undefined {
  const { prefix, words } = bech32.decodeUnsafe(text.trim(), false) ?? {}
  const bytes = words && bech32.fromWordsUnsafe(words)
  if (prefix !== PREFIX || !bytes) return undefined
  const root = { key: bytes.slice(0, KEY), chainCode: bytes.slice(KEY, KEY + CODE) }
  const index = bytesToText(bytes.subarray(KEY + CODE))
  return isAccountIndex(index) && isClamped(root.key) ? { root, index } : undefined
}

const isAccountIndex = (index: string) => /^(0|[1-9]\d{0,9})$/.test(index) && Number(index) < 2 ** 31

/** Others are no scalars that children can be derived from. */
const isClamped = ([first = 1, ...key]: Uint8Array) =>
  (first & 0b111) === 0 && ((key[30] ?? 0) & 0b1100_0000) === 0b0100_0000

/** As it is stored, with the public key in between. Never to change. */
export const writeCredential = ({ root, index }: ImportedKey): string =>
  bytesToHex(concatBytes(root.key, getPublicNode(root).point.toBytes(), root.chainCode, utf8ToBytes(index)))

export function readCredential(hex: string): ImportedKey {
  const bytes = hexToBytes(hex)
  const [codeAt, indexAt] = [KEY + 32, KEY + 32 + CODE]
  return {
    root: { key: bytes.slice(0, KEY), chainCode: bytes.slice(codeAt, indexAt) },
    index: bytesToText(bytes.subarray(indexAt)),
  }
}
