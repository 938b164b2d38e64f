import { memoize } from '@shared/helpers/memoize'
import { dropUnseenMarks } from './cleanTokenText'

/** Letters of other alphabets that are drawn like Latin capitals. */
const lookalikes: Record<string, string> = {
  A: 'АΑᎪꓮ',
  B: 'ВΒᏴꓐ',
  C: 'СϹᏟꓚ',
  D: 'Ꭰꓓ',
  E: 'ЕΕ€Ꭼꓰ',
  F: 'ꓝ',
  G: 'Ꮐꓖ',
  H: 'НΗᎻꓧ',
  I: 'ІΙӀ1L|ꓲᏞꓡ',
  J: 'ЈͿᎫꓙ',
  K: 'КΚᏦꓗ',
  M: 'МΜᎷꓟ',
  N: 'Νꓠ',
  O: 'ОΟ0ꓳՕ',
  P: 'РΡᏢꓑ',
  R: 'ꓣ',
  S: 'Ѕ$5Ꮪꓢ',
  T: 'ТΤ₮Ꭲꓔ',
  U: 'Սꓴ',
  V: 'Ꮩꓦ',
  W: 'ԜᎳꓪ',
  X: 'ХΧꓫ',
  Y: 'УΥꓬ',
  Z: 'ΖᏃꓜ',
}

const getLatin = memoize(
  () =>
    new Map(
      Object.entries(lookalikes).flatMap(([letter, others]) => [...others].map((other) => [other, letter])),
    ),
)

/** The same text for all that look alike, in any case, with accents and signs or without. */
export function foldLookalikes(text: string): string {
  const latin = getLatin()
  return [
    ...dropUnseenMarks(text)
      .normalize('NFKD')
      .replace(/^\P{L}+/u, '')
      .toUpperCase(),
  ]
    .map((letter) => latin.get(letter) ?? letter)
    .join('')
    .replaceAll(/[^\p{L}\p{N}]/gu, '')
}
