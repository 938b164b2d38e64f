import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SuiDialect } from '../SuiDialect'
import { ED25519_FLAG, hashForSuiKey } from './writeSignature'

/** The hash of the key behind its kind, by Sui's documentation on keys and addresses. */
export function writeAddress(publicKey: string, dialect: SuiDialect): string {
  const hash = hashForSuiKey(Uint8Array.from([ED25519_FLAG, ...bytesHelpers.hexToBytes(publicKey)]))
  return dialect.writeAddress(`0x${bytesHelpers.bytesToHex(hash)}`)
}
