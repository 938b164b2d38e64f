import { isValidWord } from '@kit/components/PhaseInputArea/phraseWords'

/** Also one with a word missing or misspelt, or with numbers between the words. */
export function looksLikePhrase(text: string): boolean {
  const words = text.toLowerCase().match(/\p{L}+/gu) ?? []
  const known = words.filter(isValidWord).length
  return known >= 10 && words.length - known <= 2
}
