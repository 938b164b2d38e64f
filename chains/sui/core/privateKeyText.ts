import { bech32 } from '@scure/base'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SuiDialect } from '../SuiDialect'
import { ED25519_FLAG } from './writeSignature'

type Prefix = Pick<SuiDialect, 'keyPrefix'>

/** As the wallets of these chains exchange a key, by Sui's improvement proposal on keys in Bech32. */
export const writePrivateKeyText = (privateKey: string, { keyPrefix }: Prefix): string =>
  bech32.encode(
    keyPrefix,
    bech32.toWords(Uint8Array.from([ED25519_FLAG, ...bytesHelpers.hexToBytes(privateKey)])),
  )

/** As hex. Nothing for what is no key of this kind. */
export function readPrivateKeyText(text: string, { keyPrefix }: Prefix): string | undefined {
  const { prefix, bytes } = bech32.decodeUnsafe(text.trim()) ? bech32.decodeToBytes(text.trim()) : {}
  return prefix === keyPrefix && bytes?.length === 33 && bytes[0] === ED25519_FLAG
    ? bytesHelpers.bytesToHex(bytes.slice(1))
    : undefined
}
