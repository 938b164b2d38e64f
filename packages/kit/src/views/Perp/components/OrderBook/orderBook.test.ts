/*
 * Pins the arithmetic behind the order book: rounding to a tick, the middle price, the steps on
 * offer and the grouping of levels into rows. These are plain functions, so nothing is rendered or
 * mocked. Prices are compared as text, which also fixes their trailing zeros and notation.
 */
import { expect, it } from 'vitest'
import { KelvraError } from '@shared/errors/KelvraError'
import { buildBookRows } from './buildBookRows'
import { findTick, listTicks } from './listTicks'
import { ceilToTickFast, floorToTickFast, getMidPrice } from './tickRounding'

// The middle column is worked out while the table is built. In halves, 7.1 is 14.2 ticks, which
// goes up to 15 and so to 7.5.
it.each([
  ['up', ceilToTickFast('1.234', 100, 2), '1.24'],
  ['down', floorToTickFast('1.239', 100, 2), '1.23'],
  ['to halves', ceilToTickFast(7.1, 2, 1), '7.5'],
  ['not at all', ceilToTickFast(1.2, 100, 2), '1.20'],
  ['away from zero', ceilToTickFast(-1.231, 100, 2), '-1.24'],
])('rounds %s', (_way, rounded, text) => expect(rounded).toBe(text))

// A 0 stands for an empty side. The last case rules out exponents: BigNumber's toString would
// write 2e-8.
it.each([
  [0, 101.5, '101.5'],
  ['100', 0, '100'],
  [100, '101', '100.5'],
  ['0.00000001', '0.00000003', '0.00000002'],
])('finds the middle of %s and %s', (bid, ask, middle) => expect(getMidPrice(bid, ask)).toBe(middle))

it('says which price is missing or none', () => {
  // Asks for the exact class and the whole message; a plain string given to toThrow need only be
  // contained.
  const refusal = (message: string) => expect.objectContaining({ constructor: KelvraError, message })
  expect(() => getMidPrice('abc', 1)).toThrow(refusal('Best bid must be a valid number, got: abc'))
  expect(() => getMidPrice(1, null)).toThrow(refusal('Best ask cannot be null or undefined'))
})

// At 3012.5 the finest step is 0.1, so the five-figure grouping of the same size is dropped and
// 0.2 comes next.
it.each([
  ['3012.5', 4, ['0.1', '0.2', '0.5', '1', '10', '100']],
  // The size's decimals leave only two.
  ['31.25', 4, ['0.01', '0.1', '1']],
  ['123456', 5, ['1', '10', '20', '50', '100', '1000', '10000']],
])('offers the steps that the exchange knows at %s', (price, szDecimals, sizes) => {
  expect(listTicks({ price, szDecimals }).map(({ size }) => size.toFixed())).toEqual(sizes)
})

it('goes back to the finest step when the price has outgrown the chosen one', () => {
  const chosen = { nSigFigs: 5, mantissa: 2 } as const
  // At 31.25 a mantissa of 2 would mean 0.002, finer than the 0.01 allowed, so that step is not
  // listed.
  const stepAt = (price: string) => findTick(listTicks({ price, szDecimals: 4 }), chosen).size.toFixed()
  expect(['3012.5', '31.25'].map(stepAt)).toEqual(['0.2', '0.01'])
})

it('groups both sides away from the middle, and sums up from the best price', () => {
  const rows = buildBookRows({
    bids: [
      { px: '99.9', sz: '1' },
      { px: '99.2', sz: '2' },
      { px: '98.5', sz: '5' },
      { px: '97', sz: '50' },
    ],
    asks: [{ px: '100.1', sz: '123456.5' }],
    tick: '1',
    count: 2,
    szDecimals: 3,
  })
  // 99.9 and 99.2 share the row at 99 with 1 + 2, 98.5 brings the total to 8, and 97 would be a
  // third row. 8 of 123456.5 rounds to a depth of 0.
  expect(rows).toEqual({
    bidRows: [
      { price: '99', displaySize: '3.000', displayCumSize: '3.000', depth: 0 },
      { price: '98', displaySize: '5.000', displayCumSize: '8.000', depth: 0 },
    ],
    askRows: [{ price: '101', displaySize: '123.46K', displayCumSize: '123.46K', depth: 100 }],
  })
})
