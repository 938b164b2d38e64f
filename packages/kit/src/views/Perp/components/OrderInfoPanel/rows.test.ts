/*
 * Checks the pure functions behind the position rows, order rows and trigger form: what text they
 * show, which triggers cover a position and what is refused before sending. Most cases start from
 * a shared order or set of figures and change only what matters to them.
 */
import { BigNumber } from 'bignumber.js'
import { expect, it } from 'vitest'
import type { PerpsOpenOrder } from '@kit/states/jotai/contexts/perps'
import { findLiquidationAfter } from './AdjustPositionMarginForm/findLiquidationAfter'
import {
  describeOrderLabels,
  describeOrderNumbers,
  describeOrderStops,
} from './OpenOrderRow/describeOpenOrder'
import { formatPrice } from './formatPrice'
import { findPositionTpsl } from './PositionRow/findPositionTpsl'
import { checkTriggers } from './SetTpslForm/checkTriggers'
import { coversPosition } from './SetTpslForm/coversPosition'

/**
 * A plain buy, neither a trigger nor reduce-only. sz and origSz differ widely so that a test can
 * tell which of them was used.
 */
const base: PerpsOpenOrder = {
  coin: 'ETH',
  side: 'B',
  limitPx: '1.5',
  sz: '0.5',
  oid: 1,
  timestamp: 1,
  origSz: '2000',
  triggerCondition: 'N/A',
  isTrigger: false,
  triggerPx: '0.0',
  children: [],
  isPositionTpsl: false,
  reduceOnly: false,
  orderType: 'Limit',
  tif: 'Gtc',
  cloid: null,
}
/**
 * A trigger that closes a whole long: it sells, and its size is 0. Cases for a short or for a part
 * override side or sz.
 */
const stopOf = (orderType: PerpsOpenOrder['orderType'], triggerPx: string): PerpsOpenOrder => ({
  ...base,
  side: 'A',
  isTrigger: true,
  reduceOnly: true,
  isPositionTpsl: true,
  sz: '0.0',
  orderType,
  triggerPx,
})

// Columns are the name, the orders, the text as take profit/stop loss, and hasOthers. That flag
// doesn't simply mean that some order is left out of the text: the plain order alone gives true,
// but beside a stop for the whole position it gives false.
it.each<[string, PerpsOpenOrder[], string, boolean]>([
  ['no orders', [], '--/--', false],
  ['others only', [base], '--/--', true],
  ['a stop beside others', [base, stopOf('Stop Market', '2950')], '--/2,950', false],
  ['a stop of a short before', [{ ...stopOf('Stop Market', '2950'), side: 'B' }], '--/--', true],
  [
    'the later of two',
    [stopOf('Take Profit Market', '3400'), stopOf('Take Profit Limit', '3500')],
    '3,500/--',
    false,
  ],
  [
    'the stop of an order, which may close it first',
    [{ ...stopOf('Stop Market', '3000'), isPositionTpsl: false }, stopOf('Stop Market', '2950')],
    '--/2,950',
    true,
  ],
  ['a stop for a part of it', [{ ...stopOf('Stop Market', '2950'), sz: '0.5' }], '--/--', true],
])('a long shows its stops: %s', (_name, orders, text, hasOthers) => {
  expect(findPositionTpsl(orders, { side: 'long', size: '2' })).toEqual({ text, hasOthers })
})

it('an order says which side it closes, and its trigger keeps its own decimals', () => {
  // Returns the id itself, so the expected labels are translation keys and don't depend on a
  // language.
  const formatMessage = ({ id }: { id: string }) => id
  const labelsOf = (change: object) => {
    const { type, orderType, typeColor, assetSymbol } = describeOrderLabels(
      { ...base, ...change },
      formatMessage,
    )
    return [assetSymbol, type, orderType, typeColor]
  }
  // A reduce-only buy closes a short, yet keeps the green of a buy.
  expect(labelsOf({ reduceOnly: true })).toEqual([
    'ETH',
    'perp_order_close_short',
    'perp_position_limit',
    '$green11',
  ])
  // Without reduceOnly a sell opens a short. An empty coin becomes '-', and an unknown order type
  // is shown as it came.
  expect(labelsOf({ side: 'A', coin: '', orderType: 'Iceberg' })).toEqual([
    '-',
    'perp_short',
    'Iceberg',
    '$red11',
  ])
  // The value is 1.5 × 2000, from the original size, while the size shown is the 0.5 of sz.
  expect(describeOrderNumbers({ ...base, triggerPx: '1.4567' })).toMatchObject({
    priceFormatted: '1.5',
    executePriceFormatted: '1.4567',
    sizeFormatted: '0.5',
    valueFormatted: '$3,000.00',
  })
})

it('an order shows the stops that wait until it has filled', () => {
  const [profit, stop] = [stopOf('Take Profit Market', '3400'), stopOf('Stop Market', '2950')]
  // The third list holds entries that aren't orders: they must give an empty text and not throw.
  // '--' appears only where the other kind is there.
  const texts = [[profit, stop], [stop], ['?', null], []].map((children) => describeOrderStops({ children }))
  expect(texts).toEqual(['3,400/2,950', '--/2,950', '', ''])
})

// Each case is laid over the defaults in the test body: a long of 2 at a mid price of 100, no
// triggers and no amount. A trigger exactly at the mid price is refused, and a wrong take profit
// is named before a wrong stop. Without a mid price there is nothing to compare with, so 90
// passes. An amount equal to the maximum passes too.
it.each<[Partial<Parameters<typeof checkTriggers>[0]>, string | undefined]>([
  // To the exchange, 0 would be the whole position.
  [{ amount: '0', tpTriggerPx: '110' }, 'perp_tp_sl_error_enter'],
  [{ amount: '3', tpTriggerPx: '110' }, 'perp_tp_sl_error_amount'],
  [{}, 'perp_tp_sl_error_price'],
  [{ tpTriggerPx: '100', slTriggerPx: '101' }, 'perp_invaild_tp_desc_1'],
  [{ side: 'short', slTriggerPx: '100' }, 'perp_invaild_sl_desc_2'],
  [{ midPx: undefined, tpTriggerPx: '90' }, undefined],
  [{ amount: '2', tpTriggerPx: '110', slTriggerPx: '90' }, undefined],
])('triggers are checked before they are sent: %j', (change, problem) => {
  const triggers = { side: 'long', maxAmount: '2', midPx: '100', tpTriggerPx: '', slTriggerPx: '' } as const
  expect(checkTriggers({ ...triggers, ...change })).toBe(problem)
})

it('a stop for a part leaves room for another, however the exchange marks it', () => {
  const stop = stopOf('Stop Market', '2950')
  // Against a position of 2, only 0.5 leaves something uncovered. A size of 3 is more than enough.
  const covers = ['0.0', '0.5', '2', '3'].map((sz) => coversPosition({ ...stop, sz }, new BigNumber(2)))
  expect(covers).toEqual([true, false, true, true])
})

it('prices have five figures, and low ones keep theirs after the zeros', () => {
  // 0.000345678 keeps only three figures, because the decimals end at six. Zero doesn't count as a
  // low price and gets two decimals.
  const prices = ['1234.5678', '0.123456', '0.0123456', '0.000345678', '0.05', '0.0']
  expect(prices.map(formatPrice)).toEqual(['1,234.6', '0.12346', '0.012346', '0.000346', '0.05', '0.00'])
})

it('margin moves the price at which a position is closed', () => {
  // The expected prices follow (value - margin) / 0.98 for a long of 1, where 0.98 is 1 - 1 / (2 ×
  // 25).
  const long = { size: 1, value: 3000, margin: 300, maxLeverage: 25 }
  const find = (position: typeof long & { liquidationPrice?: number }, change: number) => {
    const { maxLeverage, ...figures } = position
    const [size, value, margin] = [figures.size, figures.value, figures.margin].map((n) => new BigNumber(n))
    const liquidationPrice = position.liquidationPrice ? new BigNumber(position.liquidationPrice) : undefined
    const held = { size, value, margin, liquidationPrice, maxLeverage }
    return findLiquidationAfter(held, new BigNumber(change))?.decimalPlaces(2).toNumber()
  }
  // 300 more margin: (3000 - 600) / 0.98 = 2448.98.
  expect(find({ ...long, liquidationPrice: 2700 / 0.98 }, 300)).toBe(2448.98)
  // The margin now equals the value, the price would be 0, and so there is none.
  expect(find({ ...long, liquidationPrice: 2700 / 0.98 }, 2700)).toBeUndefined()
  // Begins without a liquidation price, as the margin exceeds the value. Taking 400 out brings one
  // back: (3000 - 2700) / 0.98 = 306.12.
  expect(find({ ...long, margin: 3100 }, -400)).toBe(306.12)
  // For a short, margin moves the price up: (3000 + 600) / 1.02 = 3529.41.
  expect(find({ ...long, size: -1, liquidationPrice: 3300 / 1.02 }, 300)).toBe(3529.41)
})
