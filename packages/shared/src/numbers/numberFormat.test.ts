/*
 * Checks how numbers read on screen, from the raw value to the finished text. Most formatter cases
 * sit in one table and go through formatDisplayNumber, as the formatters alone return digits and
 * facts but no text. The later tests cover locales, the writers for plain text, rounding
 * directions and the subscript for zeros. The locale is shared state, so the test that changes it
 * puts it back.
 */
import { describe, expect, it, onTestFinished } from 'vitest'
import { appLocale } from '../locale/appLocale'
import { en } from '../locale/en'
import type { LocaleCode } from '../locale/LOCALES_OPTION'
import { clampPercentage } from './clampPercentage'
import { chooseFigureLocale } from './figureLocale'
import { findFigureSigns } from './findFigureSigns'
import { formatAntonym } from './formatAntonym'
import { formatDisplayNumber } from './formatDisplayNumber'
import type { FormatterOptions, NumberFormatter } from './FormattedNumber'
import { formatPriceChangeCapped } from './formatPriceChangeCapped'
import { groupDigits } from './groupDigits'
import { NUMBER_FORMATTER, type NumberFormatterName } from './NUMBER_FORMATTER'
import { numberFormat } from './numberFormat'
import { readAmountText } from './readAmountText'
import { shortenAmount } from './shortenAmount'
import { writeBalance } from './writeBalance'
import { writePayment } from './writePayment'
import { writeRate } from './writeRate'

const { balance, payment, price, priceChange, value, marketCap } = NUMBER_FORMATTER
const usd: FormatterOptions = { currency: '$' }
const signs: FormatterOptions = { showPlusMinusSigns: true }

type Case = [
  name: string,
  format: NumberFormatter,
  input: string | number,
  shown: string,
  options?: FormatterOptions,
]

/**
 * Balances are cut and payments rounded up at the fourth decimal. 999999999.99999 stays just below
 * the first unit and isn't rounded into it. 1000049999999999.99… is 1.00004… in Q, of which four
 * decimals leave 1Q. The value -5 counts as too small to show, hence "< $0.01".
 */
const cases: Case[] = [
  ['balance', balance, '1234.56789', '1,234.5678'],
  ['balance', balance, '1234.56789', '1234.5678', { disableThousandSeparator: true }],
  ['balance', balance, '-1234567.5', '-1,234,567.5'],
  ['balance', balance, '0.000123456', '0.0001234'],
  ['balance', balance, '-0.5', '-0.5'],
  ['balance', balance, '-15.51745', '-15.5174'],
  ['balance', balance, 0, '0'],
  ['balance', balance, '1.5', '1.5 ETH', { tokenSymbol: 'ETH' }],
  ['balance', balance, '999999999.99999', '999,999,999.9999'],
  ['balance', balance, 2.5e9, '2.5B'],
  ['balance', balance, '1500000000000', '1.5T'],
  ['balance', balance, 1.5e15, '1.5Q'],
  ['balance', balance, '1000049999999999.99999999999', '1Q'],
  ['payment', payment, '1234.56781', '1,234.5679'],
  ['payment', payment, '0.400287', '0.4003'],
  ['payment', payment, '1.5', '1.5 ETH', { tokenSymbol: 'ETH' }],
  ['price', price, '1.5', '$1.50', usd],
  ['price', price, '1234.5', '1,234.50'],
  ['price', price, '0.5', '0.50'],
  ['price', price, '0.99999', '1.00'],
  ['price', price, '0.00001234', '0.00001234'],
  ['price', price, '0', '0.00'],
  ['price', price, '-0.25', '-$0.25', usd],
  ['price', price, '0.9', '€0.90', { currency: '€' }],
  ['value', value, '0.004', '< $0.01', usd],
  ['value', value, '1234.567', '$1,234.57', usd],
  ['value', value, '0', '$0.00', usd],
  ['value', value, '-5', '< $0.01', usd],
  ['price change', priceChange, '12.345', '+12.35%', signs],
  ['price change', priceChange, '12.345', '12.35%'],
  ['price change', priceChange, '-0.001', '-0.00%'],
  ['price change', priceChange, '0', '+0.00%', signs],
  ['capped change', formatPriceChangeCapped, '1500', '>999.99%'],
  ['capped change', formatPriceChangeCapped, '1500', '>+999.99%', signs],
  ['capped change', formatPriceChangeCapped, '-1500', '>-999.99%'],
  ['capped change', formatPriceChangeCapped, '0.004', '0.00%'],
  ['capped change', formatPriceChangeCapped, '-0.004', '-0.00%', signs],
  ['market cap', marketCap, '1234567', '$1.23M', usd],
  ['market cap', marketCap, '1500', '1.5K'],
  ['market cap', marketCap, '0.9', '$0.90', usd],
  ['market cap', marketCap, '5', '$5', usd],
  ['market cap', marketCap, '999.999', '1,000'],
  ['market cap', marketCap, '-5000000', '-5,000,000'],
  ['market cap', marketCap, 2.5e15, '2,500T'],
  ['market cap', marketCap, 2.5e15, '>$999T', { ...usd, capAtMaxT: true }],
  ['turned round', formatAntonym, '3.14159', '-3.1416'],
  ['turned round', formatAntonym, '-2', '+2', signs],
  ['turned round', formatAntonym, '0', '0'],
]

describe('formatters', () => {
  // Many cases have the same name, so the index in the title tells them apart.
  it.each(cases)('%s %#', (_name, format, input, shown, options) => {
    expect(formatDisplayNumber(format(input, options))).toBe(shown)
  })

  // BigNumber by itself would read "0x10" as 16; here it must count as text.
  it.each(['abc', '', '1,5', '0x10'])('give %j back as it is', (input) => {
    for (const format of [...Object.values(NUMBER_FORMATTER), formatPriceChangeCapped, formatAntonym]) {
      const formatted = format(input, usd)
      // The options are left out of the meta, so no "$" can get in front of text that is no
      // number.
      expect(formatted).toEqual({ formattedValue: input, meta: { value: input, invalid: true } })
      expect(formatDisplayNumber(formatted)).toBe(input)
    }
  })
})

it.each<[locale: LocaleCode, amount: string, worth: string, little: string]>([
  ['en', '5.125 ETH', '$448,306.58', '0.0₅1234'],
  ['de', '5,125 ETH', '$448.306,58', '0,0₅1234'],
  ['fr-FR', '5,125 ETH', '$448\u00A0306,58', '0,0₅1234'],
])('writes figures as "%s" does, and fields read them', (locale, amount, worth, little) => {
  // The signs are looked up by the current locale at each call, so the switch takes effect without
  // building the formatters anew.
  appLocale.setLocale(locale, en)
  // Runs even when an expectation fails; otherwise the tests below would write German or French
  // figures.
  onTestFinished(() => appLocale.setLocale('en', en))
  const write = (number: string, formatter: NumberFormatterName, formatterOptions?: FormatterOptions) =>
    numberFormat(number, { formatter, formatterOptions })
  expect(write('5.125', 'balance', { tokenSymbol: 'ETH' })).toBe(amount)
  expect(write('448306.58', 'value', usd)).toBe(worth)
  // Five zeros and four digits make nine decimals. The last 5 is cut off, as a balance isn't
  // rounded up.
  expect(write('0.0000012345', 'balance')).toBe(little)
  // Without its "$", the written text has to be read back as the same number, whichever signs the
  // locale uses.
  expect(readAmountText({ text: worth.slice(1) })?.amount).toBe('448306.58')
})

// The languages are passed in, so the result doesn't depend on the machine that runs the test.
it('follows the country where its language is the app’s', () => {
  const write = (locale: string, languages: string[]) => {
    const { group, decimal } = findFigureSigns(chooseFigureLocale(locale, languages))
    return `1${group}234${decimal}5`
  }
  // "es-MX" is the first tag in the app's language, so its decimal point wins over the comma of
  // plain "es".
  expect(write('es', ['en-US', 'es-MX', 'es'])).toBe('1,234.5')
  // No tag is Spanish here, so the app's own locale stays.
  expect(write('es', ['en-US'])).toBe('1.234,5')
  // English stays as it is, even for a reader in Germany.
  expect(write('en', ['en-DE'])).toBe('1,234.5')
})

it('writes amounts into texts with their unit, and with all zeros', () => {
  // The negative amount is cut towards zero, and its five zeros are written out instead of
  // counted.
  expect(['2500000000', '-0.0000012345'].map(writeBalance)).toEqual(['2.5B', '-0.000001234'])
})

it('knows that a rate comes from a division', () => {
  // Cutting the first rate would show 2,499.9999, though only the division kept it from being
  // 2,500. The second is still cut: rounding would give 2,507.4402.
  expect(['2499.99999999999999999999', '2507.44019'].map(writeRate)).toEqual(['2,500', '2,507.4401'])
})

// Each row has the amount, then what an owner reads, then what a payer reads. 0.000123459 has
// three zeros, so seven decimals are kept: 0.0001234 down, 0.0001235 up. 1999999999.9 is
// 1.9999999999 in B, hence 1.9999B or 2B. An amount with no more than four significant digits
// reads the same both ways.
it.each([
  ['3115.92819', '3,115.9281', '3,115.9282'],
  ['0.000123459', '0.0001234', '0.0001235'],
  ['0.000000000000000019', '0.000000000000000019', '0.000000000000000019'],
  ['1999999999.9', '1.9999B', '2B'],
  ['19999999999999999', '19.9999Q', '20Q'],
  ['0', '0', '0'],
])('never shows more than there is of %s, nor less than it takes', (amount, had, paid) => {
  expect([writeBalance(amount), writePayment(amount)]).toEqual([had, paid])
})

// The first two have 18 decimals and are cut to four, without rounding up: 98.48998… becomes
// 98.4899. The other three come back unchanged, among them "1,900" with its comma.
it.each([
  ['98.489985123456789012', '98.4899'],
  ['3759.825943442036947185', '3759.8259'],
  ['0.000000000000000019', '0.000000000000000019'],
  ['12.12345678', '12.12345678'],
  ['1,900', '1,900'],
])('draws a filled in %s short, without separators', (amount, drawn) => {
  expect(shortenAmount(amount)).toBe(drawn)
})

it('draws a filled in value as money, but never as nothing', () => {
  const values = ['246403.4505', '79.9689', '0.9', '50', '0.0041']
  // 0.9 is filled up to cents while 50 stays whole, and 0.0041 keeps its digits because two
  // decimals would leave 0.00.
  expect(values.map((value) => shortenAmount(value, { isValue: true }))).toEqual([
    '246403.45',
    '79.97',
    '0.90',
    '50',
    '0.0041',
  ])
})

it('groups the digits of a price that keeps its zeros', () => {
  // The decimals are counted in the text, as a parsed number would no longer know the zero of
  // "2500.0".
  expect(['2500.0', '0.5', ''].map(groupDigits)).toEqual(['2,500.0', '0.5', ''])
})

it('counts many leading zeros in a subscript', () => {
  const show = (input: string, options?: FormatterOptions) => formatDisplayNumber(payment(input, options))
  // Payments round away from zero, so the digits 12345 become 1235 in a negative amount too. The
  // sign is a part of its own.
  expect(show('-0.0000012345', { tokenSymbol: 'ETH' })).toEqual([
    '-',
    '0.0',
    { value: 5, type: 'sub' },
    '1235',
    ' ETH',
  ])
  // The digits are whole but still come in a list, as there are more than four zeros.
  expect(show('0.0000012345', { keepLeadingZero: true })).toEqual(['0.000001235'])
  // Rounds up to a number with one zero less.
  expect(show('0.0000099999')).toBe('0.00001')
  // Six zeros become five by rounding up. Counting them before rounding would cut off the 1 as
  // well.
  expect(show('0.00000099999')).toEqual(['0.0', { value: 5, type: 'sub' }, '1'])
  // Thirteen zeros need two subscript digits, and numberFormat joins the parts into one string.
  expect(numberFormat('0.000000000000012', { formatter: 'price', formatterOptions: usd })).toBe('$0.0₁₃12')
})

it('clamps percentages', () => {
  // 12.345 is rounded half up, and text that is no number gives 0 instead of NaN.
  expect(['1234.567', '-1234.567', '12.345', 'abc'].map(clampPercentage)).toEqual([999.99, -999.99, 12.35, 0])
})
