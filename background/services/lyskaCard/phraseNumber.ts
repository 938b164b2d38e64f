import { wordlist } from '@scure/bip39/wordlists/english.js'
import { InvalidMnemonic } from '@shared/errors'

const base = BigInt(wordlist.length)
const lengths = [12, 15, 18, 21, 24]

/** All words in one number. The first word is its last digit. */
export function toPhraseNumber(words: readonly string[]): bigint {
  return words.reduceRight((number, word) => {
    const index = wordlist.indexOf(word)
    if (index < 0) throw new InvalidMnemonic()
    return number * base + BigInt(index)
  }, 0n)
}

/** A number has no zeros in front: words that it can't carry are added up to the next length of a phrase. */
export function readPhraseNumber(number: bigint): string[] {
  const words: string[] = []
  for (let rest = number; rest > 0n; rest /= base) words.push(wordlist[Number(rest % base)])
  const length = lengths.find((possible) => possible >= words.length) ?? words.length
  return [...words, ...Array.from({ length: length - words.length }, () => wordlist[0])]
}
