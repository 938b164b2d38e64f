import { InvalidMnemonic } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { RevealableSeed } from '@shared/types/revealableSeed'

/** A TON phrase has no entropy to go back to, so its words themselves are kept. */
export function tonMnemonicToRevealableSeed(mnemonic: string): RevealableSeed {
  if (typeof mnemonic !== 'string') throw new InvalidMnemonic()
  const hex = bytesHelpers.textToHex(mnemonic)
  return { entropyWithLangPrefixed: hex, seed: hex }
}

export function tonRevealEntropyToMnemonic(entropyWithLangPrefixed: Uint8Array | string): string {
  return bytesHelpers.bytesToText(bytesHelpers.toBuffer(entropyWithLangPrefixed))
}
