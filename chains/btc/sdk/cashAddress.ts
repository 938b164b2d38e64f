import { createBase58check } from '@scure/base'
import { sha256 } from '@noble/hashes/sha2.js'
import { KelvraLocalError } from '@shared/errors'
import { createCashText } from '../../base/addresses/createCashText'

// Bitcoin Cash's CashAddr specification.

const base58check = createBase58check(sha256)
const PREFIX = 'bitcoincash'
const cashText = createCashText('qpzry9x8gf2tvdw0s3jn54khce6mua7l')

/** First bytes of the two kinds of addresses, for a key's hash and for a script's. */
const kinds = [
  { cash: 0, legacy: 0 },
  { cash: 8, legacy: 5 },
]

/** The bytes of a legacy address, from either form. */
function readAddress(address: string): Uint8Array {
  try {
    const isOneCase = address === address.toLowerCase() || address === address.toUpperCase()
    const body = address.toLowerCase().replace(`${PREFIX}:`, '')
    const cashBytes = isOneCase ? cashText.read({ prefix: PREFIX, body }) : undefined
    if (cashBytes) {
      const [version, ...hash] = cashBytes
      const kind = kinds.find(({ cash }) => cash === version)
      if (kind && hash.length === 20) return Uint8Array.of(kind.legacy, ...hash)
    }
    const bytes = base58check.decode(address)
    if (bytes.length === 21 && kinds.some(({ legacy }) => legacy === bytes[0])) return bytes
  } catch {
    // Neither form: refused below.
  }
  throw new KelvraLocalError(`Invalid address: ${address}`)
}

/** To "bitcoincash:q…", from either form. */
export function encodeAddress(address: string): string {
  const [version, ...hash] = readAddress(address)
  const { cash = 0 } = kinds.find(({ legacy }) => legacy === version) ?? {}
  return cashText.write({ prefix: PREFIX, bytes: Uint8Array.of(cash, ...hash) })
}

/** To the form that Bitcoin's addresses have, from either form. */
export const decodeAddress = (address: string): string => base58check.encode(readAddress(address))
