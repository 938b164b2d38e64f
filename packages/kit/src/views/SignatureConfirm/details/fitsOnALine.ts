import { dropUnseenMarks } from '@shared/tokens/cleanTokenText'

const wideLetters = /[\u2e80-\u{10ffff}]/gu
/** Wide blanks and ornaments push what follows onto a line of its own. */
const plainText = /^(?:[\p{L}\p{M}\p{Nd}\p{P}\p{Sc}\p{Sk}\p{Sm}]| (?! ))*$/u

/** What doesn't could draw lines that look like the wallet's own, or over them. */
export const fitsOnALine = (text: string): boolean =>
  text.replaceAll(wideLetters, '  ').length <= 40 &&
  plainText.test(text) &&
  !/\p{M}{3}/u.test(text) &&
  dropUnseenMarks(text) === text
