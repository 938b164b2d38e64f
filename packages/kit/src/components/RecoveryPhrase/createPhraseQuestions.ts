import { wordlist } from '@scure/bip39/wordlists/english.js'
import { shuffle } from './shuffle'

export type PhraseQuestion = {
  /** Of the word in the phrase, counted from 0. */
  index: number
  answer: string
  choices: string[]
}

/** Asks for some words in random order. The wrong choices come from the phrase too, so that only its order helps. */
export function createPhraseQuestions({
  words,
  questions = 3,
  choices = 3,
}: {
  words: readonly string[]
  questions?: number
  choices?: number
}): PhraseQuestion[] {
  return shuffle([...words.keys()])
    .slice(0, questions)
    .map((index) => {
      const answer = words[index]
      // A phrase may be short of different words.
      const others = new Set([...shuffle(words), ...shuffle(wordlist).slice(0, choices)])
      others.delete(answer)
      return { index, answer, choices: shuffle([answer, ...[...others].slice(0, choices - 1)]) }
    })
}
