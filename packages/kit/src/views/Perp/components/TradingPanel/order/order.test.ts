/*
 * Checks how a filled-in form becomes an order and what that order costs. Form changes are laid
 * over `emptyTradingForm`, drafted against one fixed market by `draftOrder`, and compared as the
 * strings that would be sent. `measureOrder` is tested apart from that, with orders written by
 * hand. The expected figures depend on the market's price of 100, its leverage of 10 and its two
 * decimals of size.
 */
import { BigNumber } from 'bignumber.js'
import { expect, it } from 'vitest'
import { emptyTradingForm, type TradingForm } from '@kit/states/jotai/contexts/perps/atoms'
import { ETranslations } from '@shared/locale/ETranslations'
import type { PerpsSide } from '@shared/perps/positions'
import { EPerpsSizeInputMode } from '@shared/perps/sizes'
import { draftOrder } from './draftOrder'
import { measureOrder } from './measureOrder'
import type { OrderMarket } from './OrderMarket'

const decimal = (value: number) => new BigNumber(value)

/**
 * The two sides have different money on purpose, 100 for buying and 300 for selling, so a mix-up
 * of the sides changes the results.
 */
const market: OrderMarket = {
  accountAddress: '0xaa',
  coin: 'ETH',
  assetId: 3,
  szDecimals: 2,
  maxLeverage: 20,
  midPrice: decimal(100),
  markPrice: decimal(100),
  leverage: { type: 'cross', value: 10 },
  available: ['100', '300'],
  cross: { value: decimal(100), maintenance: decimal(0) },
  feeRates: { taker: '0.001', maker: '0.0005' },
}
const formWith = (changes: Partial<TradingForm>): TradingForm => ({
  ...emptyTradingForm,
  size: '1',
  ...changes,
})
const slider = { sizeInputMode: EPerpsSizeInputMode.SLIDER, size: '' }

// Sizes are cut, not rounded: 33.99 dollars at 100 are 0.3399, so 0.33. As margin they are worth
// ten times that, 3.399, so 3.39. The full slider takes 100 / 1.01 = 99.0099 of margin, which buys
// 9.90099, so 9.9. A share above 100 percent gives no more than that.
it.each<[size: string, changes: Partial<TradingForm>, side?: PerpsSide]>([
  ['1', {}],
  ['0.33', { size: '33.99', sizeInputUnit: 'usd' }],
  ['3.39', { size: '33.99', sizeInputUnit: 'margin' }],
  ['2', { size: '100', sizeInputUnit: 'usd', type: 'limit', price: '50' }],
  // The fee has to be paid, too: of 1000 dollars, 990 can be traded.
  ['9.9', { ...slider, sizePercent: 100 }],
  ['9.9', { ...slider, sizePercent: 150 }],
  ['14.85', { ...slider, sizePercent: 50 }, 'short'],
])('orders %s for %o', (size, changes, side = 'long') => {
  expect(draftOrder(formWith(changes), side, market)).toMatchObject({ order: { size, side, assetId: 3 } })
})

// `draftOrder` stops at the first thing missing, in the order price, size, value, margin. A size
// of 0.09 is worth 9 dollars, under the minimum. A size of 10.01 needs 1001 / 10 = 100.1 of
// margin, where a buyer has 100.
it.each<[missing: ETranslations, changes: Partial<TradingForm>, of?: Partial<OrderMarket>]>([
  [ETranslations.perp_trade_price_place_holder, { type: 'limit' }],
  [ETranslations.perp_no_price, {}, { midPrice: decimal(0) }],
  [ETranslations.perp_enter_size, { size: '' }],
  [ETranslations.perp_enter_size, { size: '.' }],
  [ETranslations.perp_enter_size, { ...slider, sizePercent: 0 }],
  [ETranslations.perp_size_too_small, { size: '0.09' }],
  [ETranslations.perp_not_enough_margin, { size: '10.01' }],
])('says that %s', (missing, changes, of) => {
  expect(draftOrder(formWith(changes), 'long', { ...market, ...of })).toEqual({ missing })
})

const percent = { hasTpsl: true, tpType: 'percent', slType: 'percent' } as const

// Triggers are held against the fill price and must lie strictly beyond it: a short's stop at 100
// is refused, one at 100.5 passes. Where both are wrong, the take-profit is the one told. Rows
// without a problem also check that none is reported.
it.each<
  [side: PerpsSide, changes: Partial<TradingForm>, triggers: [string, string], problem?: ETranslations]
>([
  ['long', { ...percent, tpValue: '5', slValue: '10' }, ['105', '90']],
  // What goes out is made for the side that was pressed.
  ['short', { ...percent, tpValue: '5', slValue: '10' }, ['95', '110']],
  ['long', { ...percent, tpValue: '0' }, ['100', ''], ETranslations.perp_invaild_tp_desc_1],
  ['long', { hasTpsl: true, tpValue: ' 120 ', slValue: ' ' }, ['120', '']],
  [
    'long',
    { hasTpsl: true, tpValue: '100', slValue: '100' },
    ['100', '100'],
    ETranslations.perp_invaild_tp_desc_1,
  ],
  ['short', { hasTpsl: true, slValue: '100' }, ['', '100'], ETranslations.perp_invaild_sl_desc_2],
  ['short', { hasTpsl: true, slValue: '100.5' }, ['', '100.5']],
  ['long', { hasTpsl: false, tpValue: '1' }, ['', '']],
  // It waits for 80, and may then rise to 90.
  ['long', { hasTpsl: true, type: 'limit', price: '80', tpValue: '90', slValue: '70' }, ['90', '70']],
  // It fills at 100 at once, where this stop would already have gone off.
  [
    'long',
    { hasTpsl: true, type: 'limit', price: '110', slValue: '105' },
    ['', '105'],
    ETranslations.perp_invaild_sl_desc_1,
  ],
])('a %s order with %o closes at %j', (side, changes, [tpTriggerPx, slTriggerPx], triggerProblem) => {
  expect(draftOrder(formWith(changes), side, market)).toMatchObject({
    order: { tpTriggerPx, slTriggerPx },
    triggerProblem,
  })
})

it('tells what an order costs, also where it only closes', () => {
  // Buying 5 against this short closes 3 and opens 2, so the margin is 2 * 100 / 10 = 20. Buying 2
  // opens nothing and needs none. The fee is still due on the full value.
  const short = { size: decimal(-3), entryPrice: decimal(90), margin: decimal(30) }
  const measure = (size: string, position?: OrderMarket['position']) => {
    const { value, margin, fee, worstPrice } = measureOrder({ side: 'long', size }, { ...market, position })
    return [value.toNumber(), margin.toNumber(), fee?.toNumber(), worstPrice]
  }
  expect(measure('5')).toEqual([500, 50, 0.5, '108'])
  expect(measure('5', short)).toEqual([500, 20, 0.5, '108'])
  expect(measure('2', short)).toEqual([200, 0, 0.2, '108'])
})

// The fee is 0.001 of the price that is counted. A purchase counts its limit even above the
// market, so 120 gives 0.12. A sale counts the higher of its limit and the market's 100.
it.each<[side: PerpsSide, limitPrice: string, fee: number]>([
  ['long', '90', 0.09],
  ['long', '120', 0.12],
  ['short', '120', 0.12],
  // Filled at once, at the market's price.
  ['short', '10', 0.1],
])('a %s limit order at %s tells the highest fee that it may pay', (side, limitPrice, fee) => {
  expect(measureOrder({ side, size: '1', limitPrice }, market).fee?.toNumber()).toBe(fee)
})
