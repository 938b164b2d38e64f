import { wordlist } from '@scure/bip39/wordlists/english.js'

/** How many words a phrase may have. */
export const PHRASE_LENGTHS = [12, 15, 18, 21, 24] as const

export const findWords = (prefix: string): string[] => wordlist.filter((word) => word.startsWith(prefix))
