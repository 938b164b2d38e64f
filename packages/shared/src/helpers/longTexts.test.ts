import { expect, it } from 'vitest'
import { formatLocalNumber } from '../numbers/formatLocalNumber'
import { parseAmount } from '../numbers/parseAmount'
import { readAmountText } from '../numbers/readAmountText'
import { validateSizeInput } from '../perps/typedNumbers'
import { trimCopied } from './trimCopied'

const digits = '1'.repeat(200_000)

// The page has one thread, and a site, a sender or a QR code may write what it likes.
it.each<[string, () => unknown]>([
  ['an amount', () => expect(() => parseAmount({ amount: `${digits}x`, decimals: 18 })).toThrow()],
  [
    'an endless amount',
    () => expect(() => parseAmount({ amount: digits.repeat(10), decimals: 0 })).toThrow(),
  ],
  ['a pasted amount', () => readAmountText({ text: `${digits},.` })],
  ['a typed size', () => validateSizeInput(`${digits}x`, 2)],
  ['a pasted memo', () => trimCopied(`a${' '.repeat(200_000)}a`)],
  ['a number to show', () => formatLocalNumber(digits)],
])('reads %s in no time, however long it is', (_, read) => {
  const start = performance.now()
  read()
  expect(performance.now() - start).toBeLessThan(1500)
})
