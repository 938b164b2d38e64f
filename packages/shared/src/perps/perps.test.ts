/*
 * Checks the arithmetic behind perpetuals trading: prices and sizes as the exchange takes them,
 * the order book, positions, liquidation and the figures in lists. Expected values are written out
 * as numbers, so a change of rounding or of a formula shows up here. Many checks compare the input
 * together with the result, so that a failure names the case it came from.
 */
import { BigNumber } from 'bignumber.js'
import { expect, test } from 'vitest'
import { formatAssetCtx, formatLargeNumber, sortPerpsAssetIndices } from './assets'
import {
  analyzeOrderBookPrecision,
  calculateSpreadPercentage,
  getMostFrequentDecimalPlaces,
} from './orderBook'
import { parseSignatureToRSV } from './parseSignatureToRSV'
import { calculateLiquidationPrice, calculateProfitLoss, combinePositionWithOrder } from './positions'
import {
  calculateSlippagePrice,
  formatPriceToSignificantDigits,
  formatWithPrecision,
  getDisplayPriceScaleDecimals,
  getPriceScaleDecimals,
  getValidPriceDecimals,
} from './prices'
import { computeMaxTradeSize, EPerpsSizeInputMode, resolveTradingSize } from './sizes'
import { validatePriceInput, validateSizeInput } from './typedNumbers'

const decimal = (value: number) => new BigNumber(value)

test('prices have as many decimals as the exchange takes', () => {
  // From 1 upwards five significant digits decide: 1.23456 keeps 4 decimals, 1234.5678 keeps 1 and
  // 12345.6 none. What is no positive number falls back to 2.
  const valid = { '1.5': 1, '1.23456': 4, '1234.5678': 1, '12345.6': 0, '0.000123456': 5, '0.0000001': 6 }
  for (const [price, decimals] of Object.entries({ ...valid, abc: 2, 0: 2, '-1': 2, 100: 0 })) {
    expect([price, getValidPriceDecimals(price)]).toEqual([price, decimals])
  }
  // Each tenfold price has one decimal less, down to none at 50,000.
  expect([0.5, 5, 50, 500, 5000, 50_000].map(getPriceScaleDecimals)).toEqual([5, 4, 3, 2, 1, 0])
  expect(getDisplayPriceScaleDecimals('0.000123')).toBe(6)
})

test('prices are cut, and a worst price never goes beyond what was agreed to', () => {
  // Digits are dropped, not rounded: 1.99999 stays below 2. A whole number keeps all its digits,
  // even beyond five, as 123456789 does.
  const cases = [
    ['1.23456', undefined, '1.2345'],
    ['0.000123456', undefined, '0.000123'],
    ['12345.678', undefined, '12345'],
    ['123456789', undefined, '123456789'],
    ['45.6789', 1, '45.678'],
    ['0.0000123', 3, '0'],
    ['1.99999', undefined, '1.9999'],
    ['', undefined, '0'],
  ] as const
  for (const [price, szDecimals, text] of cases) {
    expect([price, formatPriceToSignificantDigits(price, szDecimals)]).toEqual([price, text])
  }
  const worst = (markPrice: string, isBuy: boolean, slippage: number, szDecimals: number) =>
    calculateSlippagePrice({ markPrice, isBuy, slippage, szDecimals })
  // 1.23456 × 1.01 is 1.2469056, and a buyer's limit is rounded down.
  expect(worst('1.23456', true, 0.01, 1)).toBe('1.2469')
  expect(worst('100.5', false, 0.08, 2)).toBe('92.46')
  expect(worst('30', true, 0.01, 2)).toBe('30.3')
  expect(worst('0.5125', true, 0.01, 3)).toBe('0.517')
  // 0.5125 × 0.99 is 0.507375. A seller's limit is rounded up, since 0.507 would be less than the
  // seller agreed to.
  expect(worst('0.5125', false, 0.01, 3)).toBe('0.508')
  expect([formatWithPrecision('1.5', 3), formatWithPrecision('1.5', 3, true)]).toEqual(['1.500', '1.5'])
})

test('fields take what can become a price or a size', () => {
  // Unfinished texts have to pass, or nobody could type on to a valid price. The full stop of a
  // Chinese keyboard counts as a point.
  for (const text of ['', '1。5', '0.', '12345', '12345.', '1234.5', '.5']) {
    expect([text, validatePriceInput(text)]).toEqual([text, true])
  }
  // Refused are a leading zero before another digit, a sixth significant digit as in 12345.6, a
  // seventh decimal, and signs or exponents.
  for (const text of ['01', '00', '12345.6', '1234.56', '0.0001234', '1.2.3', '-1', '1e3']) {
    expect([text, validatePriceInput(text)]).toEqual([text, false])
  }
  expect(validatePriceInput('1', 7)).toBe(false)
  // With 0 decimals a point at the end still passes, but no digit after it.
  expect([
    validateSizeInput('12.345', 3),
    validateSizeInput('12.3456', 3),
    validateSizeInput('1.', 0),
    validateSizeInput('1.5', 0),
  ]).toEqual([true, false, true, false])
})

test('the book shows its grid and its spread', () => {
  // In turn: two decimals come twice; nothing repeats, so the first value decides, in both orders;
  // one and two decimals are tied, so the smaller wins; and an empty list gives the default.
  const lists = [
    ['1.5', '2.25', '3.75'],
    ['1.5', '2.25'],
    ['2.25', '1.5'],
    ['1.5', '2.5', '3.25', '4.25'],
    [],
  ]
  expect(lists.map(getMostFrequentDecimalPlaces)).toEqual([2, 1, 2, 1, 2])
  expect(analyzeOrderBookPrecision([], [])).toEqual({ priceDecimals: 2, sizeDecimals: 4 })
  expect([calculateSpreadPercentage(100, 100.5), calculateSpreadPercentage(101, 100)]).toEqual([
    '0.499%',
    '0.000%',
  ])
})

test('an order adds to a position, lowers it, turns it round or ends it', () => {
  // Starts from 2 long at 100, and the order is at 130.
  const combine = (newOrderSide: 'long' | 'short', size: number) => {
    const result = combinePositionWithOrder({
      existingPositionSize: decimal(2),
      existingEntryPrice: decimal(100),
      newOrderSize: decimal(size),
      newOrderSide,
      newOrderPrice: decimal(130),
    })
    return [result.finalSize.toNumber(), result.finalSide, result.finalEntryPrice.toNumber(), result.isEmpty]
  }
  // The entry becomes the average by size: (2 × 100 + 1 × 130) / 3 = 110. Lowering a position
  // leaves its entry at 100, and turning it round starts at the order's price with what is left
  // over, 3 - 2 = 1.
  expect(combine('long', 1)).toEqual([3, 'long', 110, false])
  expect(combine('short', 1)).toEqual([1, 'long', 100, false])
  expect(combine('short', 3)).toEqual([1, 'short', 130, false])
  // Only `isEmpty` tells that nothing is left: the side and the entry price are still filled in.
  expect(combine('short', 2)).toEqual([0, 'long', 130, true])
  const loss = {
    entryPrice: 100,
    exitPrice: 110,
    amount: 2,
    side: 'short',
    formatOptions: { currency: '$' },
  } as const
  // A short loses when the price rises: (100 - 110) × 2 = -20.
  expect(calculateProfitLoss(loss)).toBe('-$20.00')
})

test('the liquidation price counts from what the account is worth today', () => {
  const order = {
    totalValue: decimal(10),
    referencePrice: decimal(100),
    positionSize: decimal(0.1),
    side: 'long',
    newOrderSide: 'long',
    leverage: decimal(40),
    maxLeverage: 40,
    mode: 'cross',
    crossMarginUsed: decimal(60),
    crossMaintenanceMarginUsed: decimal(1.25),
    existingPositionSize: decimal(1),
    existingEntryPrice: decimal(50),
  } as const
  // The account's 60 shrinks as 1.1 coins fall from 100, until it only covers maintenance of 1.25
  // percent, half of 1 / 40: 60 + 1.1 × (p - 100) = 1.1 × p × 0.0125, so p is 46.03. The old entry
  // at 50 has no part in it.
  expect(calculateLiquidationPrice(order)?.toFixed(2)).toBe('46.03')
  // 1 at 100 with 10 of margin: closed where what is left is half of what 40x would take.
  const isolated = {
    ...order,
    mode: 'isolated',
    totalValue: decimal(100),
    positionSize: decimal(1),
    leverage: decimal(10),
    existingPositionSize: decimal(0),
  } as const
  const price = calculateLiquidationPrice(isolated)
  // With 10 of margin, p - 90 is what is left at a price p. It equals 1.25 percent of p at about
  // 91.14.
  expect(price?.minus(90).toFixed(8)).toBe(price?.times(0.0125).toFixed(8))
  expect(calculateLiquidationPrice({ ...isolated, positionSize: decimal(0) })).toBeNull()
  // At leverage 1 the margin pays for the whole position, so no price above 0 liquidates it.
  expect(calculateLiquidationPrice({ ...isolated, leverage: decimal(1) })).toBeNull()
})

// Maintenance is 2 percent here, half of 1 / 25. In the first row the order brings 4800 / 2 = 2400
// of margin to the 500, for 3 coins that cost 7300: 2900 + 3p - 7300 = 0.06p gives 1496.60. In the
// second, the old position with 125 of margin ends at about 2423, before the order fills at 2300,
// so only the order's 2 coins and 230 of margin count.
test.each([
  ['isolated', 'long', 1, 2400, 2, 500, '1496.60'],
  // Liquidated on the way: the order begins anew.
  ['isolated', 'long', 1, 2300, 20, 125, '2229.59'],
  ['cross', 'long', 1, 2400, 10, 1000, '2142.86'],
  ['cross', 'short', -1, 2600, 10, 1000, '2843.14'],
] as const)(
  'what a %s %s of %s at 2500 loses until an order for 2 more at %s fills brings its liquidation nearer',
  (mode, side, size, limit, leverage, margin, liquidation) => {
    // In cross mode the margin changes on the way from the mark price to the limit: 1 long loses
    // 100 from 2500 to 2400, so 900 of the 1000 is left when the order fills. The existing size is
    // negative for a short, while the order's size is not.
    const price = calculateLiquidationPrice({
      mode,
      side,
      newOrderSide: side,
      totalValue: decimal(2 * limit),
      referencePrice: decimal(limit),
      markPrice: decimal(2500),
      positionSize: decimal(2),
      leverage: decimal(leverage),
      maxLeverage: 25,
      existingPositionSize: decimal(size),
      existingEntryPrice: decimal(2500),
      ...(mode === 'isolated'
        ? { existingMargin: decimal(margin) }
        : { crossMarginUsed: decimal(margin), crossMaintenanceMarginUsed: decimal(50) }),
    })
    expect(price?.toFixed(2)).toBe(liquidation)
  },
)

test('sizes follow the free margin, lists their figures', () => {
  const margin = {
    side: 'long',
    price: '50',
    availableToTrade: ['100', '10'],
    leverageValue: 10,
    szDecimals: 3,
  } as const
  // A long takes the first of the two amounts: 100 × 10 / 50 = 20.
  expect(computeMaxTradeSize(margin).toFixed()).toBe('20')
  const slider = { ...margin, sizeInputMode: EPerpsSizeInputMode.SLIDER, manualSize: '', sizePercent: 50 }
  // The slider takes 50 percent of that 20. A typed size that can't be read becomes 0.
  expect(resolveTradingSize(slider)).toBe('10')
  expect(resolveTradingSize({ ...slider, sizeInputMode: EPerpsSizeInputMode.MANUAL, manualSize: 'x' })).toBe(
    '0',
  )

  const assets = ['B', 'a'].map((name, assetId) => ({ name, assetId }))
  const assetCtxs = [
    { markPx: '10', openInterest: '5', prevDayPx: '8' },
    { markPx: '1', openInterest: '20' },
  ]
  const sort = (sortField: 'name' | 'openInterest', sortDirection: 'asc' | 'desc') =>
    sortPerpsAssetIndices({ assets, assetCtxs, sortField, sortDirection })
  // Case doesn't count in names, so a comes before B. Open interest is compared by its worth, 5 ×
  // 10 against 20 × 1, so the first asset leads with fewer coins.
  expect([sort('name', 'asc'), sort('openInterest', 'desc')]).toEqual([
    [1, 0],
    [0, 1],
  ])
  expect(formatAssetCtx(assetCtxs[0])).toMatchObject({ change24h: '2', change24hPercent: 25, midPrice: '0' })
  expect([999.999, 0.005, 1_500_000, 'x'].map((value) => formatLargeNumber(value))).toEqual([
    '1000.00',
    '0.005000',
    '1.50M',
    '0',
  ])
})

test('a signature goes out in its parts', () => {
  const signature = `0x${'11'.repeat(32)}${'22'.repeat(32)}1c`
  // The last byte, 1c, is 28 and stays as it is, since only values below 27 are raised.
  expect(parseSignatureToRSV(signature)).toEqual({
    r: `0x${'11'.repeat(32)}`,
    s: `0x${'22'.repeat(32)}`,
    v: 28,
  })
  expect(() => parseSignatureToRSV('0x12')).toThrow()
})
