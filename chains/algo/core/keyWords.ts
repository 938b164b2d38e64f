import { mnemonicFromSeed, seedFromMnemonic } from 'algosdk'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

/** The last one is a checksum. */
const WORD_COUNT = 25

/** Algorand's wallets exchange a key as words. */
export const writeKeyWords = (privateKey: string): string =>
  mnemonicFromSeed(bytesHelpers.hexToBytes(privateKey))

/** As hex. Nothing for what is no key. */
export function readKeyWords(text: string): string | undefined {
  const words = text.trim().toLowerCase().split(/\s+/)
  if (words.length !== WORD_COUNT) return undefined
  try {
    return bytesHelpers.bytesToHex(seedFromMnemonic(words.join(' ')))
  } catch {
    return undefined
  }
}
