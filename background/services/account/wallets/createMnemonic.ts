import { encodeSensitiveTextAsync } from '@secret/index'
import type { EncodedSensitiveText } from '@secret/index'

/** The phrase of a wallet that is yet to be made. */
export async function createMnemonic(): Promise<EncodedSensitiveText> {
  const { generateMnemonic } = await import('@secret/phrasesAndKeys')
  return encodeSensitiveTextAsync({ text: generateMnemonic() })
}
