/*
 * Table tests for three helpers that turn transaction data into text or judge it: moments, records
 * of an unknown kind, and memos. The first table depends on a frozen clock, while the other two
 * work on plain input.
 */
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import { EParseTxDateTimeFormat } from '@shared/enums/txDisplay'
import { describeDateTime, MAX_UINT48_STRING } from './describeDateTime'
import { describeUnknownComponent } from './describeUnknownComponent'
import { fitsOnALine } from './fitsOnALine'

// At noon UTC on January 10, seconds(13) lies exactly three days ahead and seconds(7) three days
// back. Only Date is faked, so timers keep running.
beforeAll(() => void vi.useFakeTimers({ now: Date.UTC(2026, 0, 10, 12), toFake: ['Date'] }))
afterAll(() => void vi.useRealTimers())

const { Duration } = EParseTxDateTimeFormat
/**
 * Whole seconds as text; the row that appends 000 turns the same moment into milliseconds.
 */
const seconds = (day: number) => String(Date.UTC(2026, 0, day, 12) / 1000)

it.each([
  [seconds(5), undefined, /Jan 5, 2026/],
  [`${seconds(15)}000`, undefined, /Jan 15, 2026/],
  [seconds(13), Duration, /^3 days$/],
  [seconds(7), Duration, /^3 days ago$/],
  [MAX_UINT48_STRING, Duration, /^Forever$/],
  ['next week', undefined, /^next week$/],
])('writes the moment %s as it is (%s)', (value, format, expected) => {
  expect(describeDateTime({ value, format })).toMatch(expected)
})

it.each([
  [
    { type: 'amount', label: 'Pays', amountParsed: '5' },
    { label: 'Pays', value: '5' },
  ],
  [
    { type: 'new', to: { a: 1 } },
    { label: 'new', value: '{"to":{"a":1}}' },
  ],
])('shows a record of an unknown kind', (component, expected) => {
  expect(describeUnknownComponent(component)).toEqual(expected)
})

// The em space row counts 1 + 21 + 14 = 36, within the limit of 40, so it is the pattern for plain
// text that refuses it.
it.each([
  ['1234567', true],
  ['7\n\nYou receive\n+500 ATOM', false],
  ['7\u2028You receive', false],
  [`7${'\u030b'.repeat(30)}`, false],
  [`7${'\u2800'.repeat(60)}You receive +500 ATOM`, false],
  [`7${'\u2003'.repeat(21)}You get 5 ATOM`, false],
  [`${'\ufdfd'.repeat(3)} You get 5 ATOM`, false],
  ['请收下，谢谢 #7', true],
])('frames a memo that could pass for lines of the wallet', (memo, isPlain) => {
  expect(fitsOnALine(memo)).toBe(isPlain)
})
