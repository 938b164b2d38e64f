import { mnemonicToEntropy, validateMnemonic } from '@secret/phrasesAndKeys'
import { LyskaFlag } from '@shared/constants/lyskaCard'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { readPhraseNumber, toPhraseNumber } from './phraseNumber'

const { TAG, VERSION, LANGUAGE } = LyskaFlag

/** The text that a backup card keeps for a phrase. Whoever reads it has the phrase. */
export async function encodeMnemonic(phrase: string): Promise<string> {
  const words = phrase.trim().split(' ').filter(Boolean)
  const mnemonic = words.join(' ')
  const number = toPhraseNumber(words)
  // One that ends in the list's first word several times would come back shorter, and the backup would be worthless.
  if (validateMnemonic(mnemonic) && readPhraseNumber(number).join(' ') !== mnemonic) {
    return `${bytesHelpers.bytesToHex(mnemonicToEntropy(mnemonic))}${TAG}02${LANGUAGE}`
  }
  return `${number}${TAG}${VERSION}${LANGUAGE}`
}
