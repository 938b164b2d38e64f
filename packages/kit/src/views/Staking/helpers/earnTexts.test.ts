/*
 * Checks the display helpers for rates, durations, decimals, names and sync ids against exact
 * expected values, mostly at the edges: zero, empty and unreadable input.
 */
import { expect, it } from 'vitest'
import { formatApy, formatStakingDistanceToNowStrict } from './earnFigures'
import { buildLocalTxStatusSyncId, capitalizeString, countDecimalPlaces } from './earnTexts'

// The number 0 is falsy and gives a bare '0', while the text '0' is truthy and gets its two
// decimals.
it.each([
  [5, '5.00'],
  ['3.456', '3.45'],
  [7.999, '7.99'],
  [0, '0'],
  ['0', '0.00'],
  ['', '0'],
  ['soon', '0'],
])('writes the rate %j', (apy, text) => expect(formatApy(apy)).toBe(text))

// 82,800 seconds are exactly 23 hours and stay so, one second more counts as a day, and 4e9 is cut
// to 3650 days.
it.each([
  [0, undefined],
  ['', undefined],
  ['soon', undefined],
  [82_800, '23 hours'],
  ['82801', '1 day'],
  [7 * 86_400, '7 days'],
  [4e9, '10 years'],
])('writes %j seconds', (seconds, text) => expect(formatStakingDistanceToNowStrict(seconds)).toBe(text))

it('counts decimals as they are written', () => {
  // Plain conversion would turn 0.0000001 into '1e-7', which has no point to split at, so the 7
  // shows that it is written out in full.
  const counts = ['1.500', 0.0000001, 42, '2.', 'many'].map((value) => countDecimalPlaces(value))
  expect(counts).toEqual([3, 7, 0, 0, 0])
})

it('names providers and positions', () => {
  expect(['lido', '1inch', '', undefined].map((text) => capitalizeString(text))).toEqual([
    'Lido',
    '1inch',
    '',
    undefined,
  ])
  expect([
    buildLocalTxStatusSyncId({ providerName: 'Lido', tokenSymbol: 'stETH' }),
    buildLocalTxStatusSyncId({}),
  ]).toEqual(['lido-steth', '-'])
})
