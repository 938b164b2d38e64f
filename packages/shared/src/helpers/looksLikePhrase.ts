import { isValidWord } from './isValidWord'

/** Also one with a word missing or misspelt, or with numbers between the words. */
export function looksLikePhrase(text: string, { leastWords = 10 } = {}): boolean {
  const words = text.toLowerCase().match(/\p{L}+/gu) ?? []
  const known = words.filter(isValidWord).length
  return known >= leastWords && words.length - known <= 2
}
