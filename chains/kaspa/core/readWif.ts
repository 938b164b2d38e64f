import { WIF } from '@scure/btc-signer'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

/** The key as hex, from the form that Bitcoin's wallets exchange. Nothing when it is none. */
export function readWif(text: string): string | undefined {
  try {
    return bytesHelpers.bytesToHex(WIF().decode(text))
  } catch {
    return undefined
  }
}
