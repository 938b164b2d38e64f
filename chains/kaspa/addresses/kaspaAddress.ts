import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { createCashText } from '../../base/addresses/createCashText'

// Texts by Bitcoin Cash's CashAddr specification, with the kinds that Kaspa's reference node has.

const { bytesToHex, hexToBytes } = bytesHelpers
const cashText = createCashText('qpzry9x8gf2tvdw0s3jn54khce6mua7l')
const PREFIX = 'kaspa'
const testPrefixes = ['kaspatest', 'kaspadev', 'kaspasim']

/** What an address pays to, by its first byte, and how the script is written around that. */
const kinds = {
  key: { version: 0, length: 32, before: '20', after: 'ac' },
  ecdsaKey: { version: 1, length: 33, before: '21', after: 'ab' },
  scriptHash: { version: 8, length: 32, before: 'aa20', after: '87' },
}

/** The script that locks what is paid there, as hex, or what is wrong with the address. */
export function readAddress(text: string): { script: string } | { problem: 'address' | 'network' } {
  const [prefix = '', body = ''] = text.split(':')
  const isKnown = text === `${prefix}:${body}` && [PREFIX, ...testPrefixes].includes(prefix)
  const [version, ...payload] = (isKnown && cashText.read({ prefix, body })) || []
  const kind = Object.values(kinds).find((one) => one.version === version && one.length === payload.length)
  if (!kind) return { problem: 'address' }
  if (prefix !== PREFIX) return { problem: 'network' }
  return { script: `${kind.before}${bytesToHex(Uint8Array.from(payload))}${kind.after}` }
}

/** Who is paid by a script. Nothing where that has no address. */
export function writeScriptAddress(script: string): string | undefined {
  const bytes = hexToBytes(script)
  const kind = Object.values(kinds).find(
    ({ before, after, length }) =>
      script.startsWith(before) &&
      script.endsWith(after) &&
      bytes.length === length + (before.length + after.length) / 2,
  )
  if (!kind) return undefined
  const start = kind.before.length / 2
  const payload = bytes.subarray(start, start + kind.length)
  return cashText.write({ prefix: PREFIX, bytes: Uint8Array.of(kind.version, ...payload) })
}

/** Of an x-only key or the hash of a script, both hex. */
export const writeAddress = (kind: 'key' | 'scriptHash', payload: string): string =>
  cashText.write({ prefix: PREFIX, bytes: Uint8Array.of(kinds[kind].version, ...hexToBytes(payload)) })
