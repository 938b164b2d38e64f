/*
 * Runs typed and pasted texts through `readAmountText` and checks what it settles, asks about or
 * refuses. The language decides how a lone point or comma is read, and it is state that the tests
 * share, so they choose it through `speak`. A result with `amount` is settled, one with `choices`
 * is a question, one with neither is unfinished, and undefined is a refusal.
 */
import { expect, it, onTestFinished } from 'vitest'
import { appLocale } from '../locale/appLocale'
import { en } from '../locale/en'
import type { LocaleCode } from '../locale/LOCALES_OPTION'
import { readAmountText } from './readAmountText'

const speak = (locale: LocaleCode) => {
  appLocale.setLocale(locale, en)
  // Tests that never call `speak` count on English, so a language left behind would change their
  // results.
  onTestFinished(() => appLocale.setLocale('en', en))
}

// Three digits after a lone sign are the doubtful case, and these rows avoid it by their shape:
// `0,100` begins with a zero and `1234,567` has four digits before the sign, so both are decimals,
// while `1.234.567` repeats its sign and can only be thousands.
it.each<[text: string, amount: string]>([
  ['', ''],
  ['1.', '1.'],
  ['1,', '1.'],
  ['.', '0.'],
  [',5', '0.5'],
  ['007', '7'],
  ['1,5', '1.5'],
  ['0,025', '0.025'],
  ['0.100', '0.100'],
  ['0,100', '0.100'],
  ['1.0001', '1.0001'],
  ['1,2345', '1.2345'],
  ['1234,567', '1234.567'],
  ['1234.567', '1234.567'],
  ['1 234,567', '1234.567'],
  ['1\u202F000', '1000'],
  ['1’000.5', '1000.5'],
  [' 1,234,567.89 ', '1234567.89'],
  ['1,000.50', '1000.50'],
  ['1.000,50', '1000.50'],
  ['1,234.', '1234.'],
  ['1.234,', '1234.'],
  ['1,234,567', '1234567'],
  ['1.234.567', '1234567'],
  ['1,00,000', '100000'],
  ['12,34,567.8', '1234567.8'],
  ['١٫٥', '1.5'],
  ['1५', '15'],
  ['0。', '0.'],
])('"%s" is %s in all languages', (text, amount) => {
  for (const locale of ['en', 'de', 'fr-FR', 'hi-IN'] as const) {
    speak(locale)
    expect(readAmountText({ text, decimals: 6 })).toMatchObject({ amount, choices: [] })
  }
})

it.each<[locale: LocaleCode, text: string, decimals: number, meant: string | string[]]>([
  // Wherever commas part decimals, points may part thousands.
  ['de', '1.000', 6, ['1000', '1']],
  ['de', '1,000', 6, '1.000'],
  ['de', '12.340', 6, ['12340', '12,34']],
  ['de', '1.234', 6, ['1234', '1,234']],
  ['de', '1,234', 6, '1.234'],
  ['en', '1.234', 6, '1.234'],
  // Keyboards of other countries have no point.
  ['en', '1,234', 6, ['1234', '1.234']],
  ['en', '１，２３４', 6, ['1234', '1.234']],
  // What can't have thousandths isn't cut to 2.40 on the way to 2,400.
  ['de', '2.400', 2, ['2400', '2,4']],
  ['de', '2,400', 2, ['2400', '2,4']],
  ['en', '2.400', 2, ['2400', '2.4']],
  ['en', '2,400', 2, '2400'],
  // Nor while it is corrected, with a digit too many.
  ['de', '2.4500', 2, ['2,45']],
  ['en', '2,4500', 2, ['2.45']],
  ['en', '95.00', 1, ['95']],
  ['en', '1,900', 0, '1900'],
  ['de', '1.900', 0, '1900'],
  ['en', '1.900', 0, ['1900', '1']],
])('in "%s", "%s" with %s decimals is %s', (locale, text, decimals, meant) => {
  speak(locale)
  const choices = Array.isArray(meant) ? meant : []
  // `text` comes back with Latin digits and signs, which for the full-width row is its NFKC form.
  // Beside choices no `amount` may be set.
  expect(readAmountText({ text, decimals })).toEqual({
    text: text.normalize('NFKC'),
    choices,
    ...(choices.length === 0 && { amount: meant }),
  })
  // Whoever chose isn't asked again.
  for (const choice of choices) expect(readAmountText({ text: choice, decimals })?.choices).toEqual([])
})

it('asks what a price is wherever it can be thousands: a low one costs', () => {
  const ask = (text: string) => readAmountText({ text, isPrice: true })?.choices
  expect(ask('1.234')).toEqual([])
  speak('de')
  // In German both signs are doubtful in a price. The decimal choice is offered as 1,2340, whose
  // fourth decimal rules out thousands, so the last text settles it.
  expect(['1.234', '1,234', '1,2340'].map(ask)).toEqual([['1234', '1,2340'], ['1234', '1,2340'], []])
})

it('waits for the end of what is on the way to thousands', () => {
  for (const text of ['1,234,', '1,234,56', '1.234.5', '1.2.', '1,00,0']) {
    expect(readAmountText({ text, decimals: 6 })).toEqual({ text, choices: [] })
  }
})

it('takes no other characters', () => {
  for (const text of ['12e', '-1', '1e3', '0x10', '5 ETH', '1’00', '1 5', '0.5 100']) {
    expect(readAmountText({ text })).toBeUndefined()
  }
})

it('cuts off the decimals that the token lacks, and keeps the sign before them', () => {
  // The text loses as many characters at its end as the amount does, so its own comma stays.
  expect(readAmountText({ text: '0,1234567', decimals: 6 })).toMatchObject({
    text: '0,123456',
    amount: '0.123456',
  })
  expect(readAmountText({ text: '1,234.567', decimals: 2 })).toMatchObject({
    text: '1,234.56',
    amount: '1234.56',
  })
  // Else it would become 35 with the next digit.
  expect(readAmountText({ text: '1003.5', decimals: 0 })).toMatchObject({ text: '1003.', amount: '1003.' })
  // Else it would become 0.
  expect(readAmountText({ text: '0.0000001', decimals: 6 })?.amount).toBe('0.0000001')
})
