/*
 * Covers both results of the cleaning: a hex key loses its gaps, words keep single ones.
 */
import { expect, it } from 'vitest'
import { cleanPrivateKey } from './cleanPrivateKey'

// The second row has 1 + 23 times "abandon" and one "invest", so 25 words, which is above the 12
// from which letters count as words.
it.each([
  [' 0xab12\n  cd34 ', '0xab12cd34'],
  [`  abandon\n${'abandon  '.repeat(23)}invest\n`, `${'abandon '.repeat(24)}invest`],
])('cleans %j', (typed, cleaned) => {
  expect(cleanPrivateKey(typed)).toBe(cleaned)
})
