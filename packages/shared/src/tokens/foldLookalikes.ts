/** Letters of other alphabets that are drawn like Latin capitals. */
const lookalikes: Record<string, string> = {
  A: 'АΑ',
  B: 'ВΒ',
  C: 'СϹ',
  E: 'ЕΕ€',
  H: 'НΗ',
  I: 'ІΙӀ1L|',
  J: 'ЈͿ',
  K: 'КΚ',
  M: 'МΜ',
  N: 'Ν',
  O: 'ОΟ0',
  P: 'РΡ',
  S: 'Ѕ$5',
  T: 'ТΤ₮',
  X: 'ХΧ',
  Y: 'УΥ',
  Z: 'Ζ',
}

const latin = new Map(
  Object.entries(lookalikes).flatMap(([letter, others]) => [...others].map((other) => [other, letter])),
)

/** The same text for all that look alike, in any case, with accents and signs or without. */
export const foldLookalikes = (text: string): string =>
  [
    ...text
      .normalize('NFKD')
      .replace(/^\P{L}+/u, '')
      .toUpperCase(),
  ]
    .map((letter) => latin.get(letter) ?? letter)
    .join('')
    .replaceAll(/[^\p{L}\p{N}]/gu, '')
