import { ripemd160 } from '@noble/hashes/legacy.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { concatBytes } from '@noble/hashes/utils.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { createCashText } from '../../base/addresses/createCashText'

// Addresses and script templates by the Nexa specification.

const { bytesToHex, hexToBytes } = bytesHelpers
const cashText = createCashText('qpzry9x8gf2tvdw0s3jn54khce6mua7l')

export const PREFIX = 'nexa'
const testPrefixes = ['nexatest', 'nexareg']
/** What an address's first byte says. Others name tokens, and can't be paid. */
const KEY_HASH = 0
const TEMPLATE = 0b1001_1000
/** No token, and the network's own program for one key. */
const KEY_TEMPLATE = '0051'

/** How an output is locked: by a script of the older kind, or by a program with arguments. Hex. */
export type NexaLock = { type: 0 | 1; script: string }

/** Bytes as a script pushes them. */
export const push = (bytes: Uint8Array): Uint8Array => concatBytes(Uint8Array.of(bytes.length), bytes)

/** It pays to the hash of a script that shows the key. */
export function writeKeyAddress(publicKey: string): string {
  const keyHash = ripemd160(sha256(push(hexToBytes(publicKey))))
  const script = concatBytes(hexToBytes(KEY_TEMPLATE), push(keyHash))
  return cashText.write({ prefix: PREFIX, bytes: concatBytes(Uint8Array.of(TEMPLATE), push(script)) })
}

function readLock([kind, ...payload]: Uint8Array): NexaLock | undefined {
  if (kind === KEY_HASH && payload.length === 20) {
    return { type: 0, script: `76a914${bytesToHex(Uint8Array.from(payload))}88ac` }
  }
  const [length, ...bytes] = payload
  const script = bytesToHex(Uint8Array.from(bytes))
  // No token, then the network's own program or the hash of another one, then its arguments. Without a key, the network's
  // own would never give the coins back.
  const isTemplate = /^00(5114[0-9a-f]{40}|14[0-9a-f]{40}(00|14[0-9a-f]{40}))/.test(script)
  return kind === TEMPLATE && length === bytes.length && isTemplate ? { type: 1, script } : undefined
}

/** What locks coins that are paid there, or what is wrong with the address. */
export function readAddress(text: string): { lock: NexaLock } | { problem: 'address' | 'network' } {
  const [prefix = '', body = ''] = text.split(':')
  const isKnown = text === `${prefix}:${body}` && [PREFIX, ...testPrefixes].includes(prefix)
  const bytes = isKnown ? cashText.read({ prefix, body }) : undefined
  const lock = bytes && readLock(bytes)
  if (!lock) return { problem: 'address' }
  return prefix === PREFIX ? { lock } : { problem: 'network' }
}
