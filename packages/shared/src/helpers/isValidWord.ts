import { wordlist } from '@scure/bip39/wordlists/english.js'

const knownWords = new Set(wordlist)

/** Whether a recovery phrase may have it. */
export const isValidWord = (word: string): boolean => knownWords.has(word)
