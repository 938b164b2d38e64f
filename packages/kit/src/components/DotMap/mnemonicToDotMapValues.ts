import { validateMnemonic } from '@scure/bip39'
import { wordlist } from '@scure/bip39/wordlists/english.js'
import { KelvraLocalError } from '@shared/errors'

export type DotMapRowData = {
  /** Of the word in the phrase, counted from 1. */
  index: number
  /** Where its dots are, beneath 2048 first. None for a row that only fills the plate. */
  values: readonly boolean[]
}

/** What each column of a plate counts. */
export const dotWeights = Array.from({ length: 12 }, (_, at) => 2 ** (11 - at))

/** The dots add up to the word's number in the list, counted from 1. */
export function mnemonicWordToValueData(word: string): boolean[] {
  const number = wordlist.indexOf(word) + 1
  if (number === 0) throw new KelvraLocalError('Invalid mnemonic')
  return dotWeights.map((weight) => (number & weight) !== 0)
}

export function mnemonicToDotMapValues(mnemonic: string): DotMapRowData[] {
  const phrase = mnemonic.trim().replace(/\s+/g, ' ')
  if (!validateMnemonic(phrase, wordlist)) throw new KelvraLocalError('Invalid mnemonic')
  return phrase.split(' ').map((word, at) => ({ index: at + 1, values: mnemonicWordToValueData(word) }))
}
