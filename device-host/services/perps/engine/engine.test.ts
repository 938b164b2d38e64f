/*
 * Plays small scenes on an in-memory engine and checks what is left in fills, orders, positions
 * and money. Each scene starts from its own engine with a simulated maker around one ETH price and
 * two traders, ann and ben, who hold 1000 each. Orders go in through place, and moving the price
 * renews the quotes before the mark, which may then fill resting orders, set stops off or close a
 * position. The scenes build on their own earlier steps, so the order of calls within one matters.
 */
import { BigNumber } from 'bignumber.js'
import { expect, test } from 'vitest'
import { findLiquidationPrice, measureAccount } from './accounts'
import { PerpsEngine, type Fill, type OrderRequest } from './PerpsEngine'

const decimal = (value: number | string) => new BigNumber(value)

/**
 * The clock stands still at 1, so nothing here may depend on time passing. Only ann and ben show
 * up in the fills, since the engine reports none for the simulated maker.
 */
function open({ price = 2500 } = {}) {
  const fills: Fill[] = []
  const engine = new PerpsEngine({ now: () => 1, onFill: (fill) => fills.push(fill) })
  const setPrice = (next: number) => {
    const level = (isBuy: boolean, share: number, size: number) => ({
      isBuy,
      price: decimal(Math.round(next * (isBuy ? 1 - share : 1 + share))),
      size: decimal(size),
    })
    // Quotes must come before the mark: setting the mark sends due stops and forced closings into
    // the book at once, and they would otherwise meet the old prices. At 2500 the deep levels lie
    // at 2475 and 2525.
    engine.quote('ETH', [
      level(true, 0.001, 5),
      level(true, 0.01, 500),
      level(false, 0.001, 5),
      level(false, 0.01, 500),
    ])
    engine.setMark('ETH', decimal(next))
  }
  setPrice(price)
  engine.credit('ann', decimal(1000))
  engine.credit('ben', decimal(1000))
  const order = (
    isBuy: boolean,
    size: number,
    px: number,
    more: Partial<OrderRequest> = {},
  ): OrderRequest => ({
    coin: 'ETH',
    isBuy,
    size: decimal(size),
    price: decimal(px),
    reduceOnly: false,
    tif: 'Gtc',
    ...more,
  })
  const sizeOf = (owner: string) => engine.getAccount(owner).positions.get('ETH')?.size.toNumber() ?? 0
  const valueOf = (owner: string) => measureAccount(engine.getAccount(owner), engine.markOf).value
  return { engine, fills, order, setPrice, sizeOf, valueOf }
}

test('orders meet the best price first, then the oldest, and money only changes hands', () => {
  const { engine, fills, order, sizeOf, valueOf } = open()
  const [first] = engine.place('ann', [order(false, 1, 2501)])
  expect(first).toHaveProperty('resting')
  // Ann's 2501 lies below the maker's lowest offer, so ben meets her first. He gets 1 there, and
  // the other 1 rests at his limit.
  engine.place('ben', [order(true, 2, 2501)])
  // The taker's side is settled before the maker's, hence ben before ann.
  expect(fills.map(({ owner, price, size, dir }) => [owner, price.toNumber(), size.toNumber(), dir])).toEqual(
    [
      ['ben', 2501, 1, 'Open Long'],
      ['ann', 2501, 1, 'Open Short'],
    ],
  )
  expect([sizeOf('ann'), sizeOf('ben')]).toEqual([-1, 1])
  expect(engine.listOrders('ben').map(({ size }) => size.toNumber())).toEqual([1])
  const fees = fills.reduce((sum, { fee }) => sum.plus(fee), decimal(0))
  // A long and a short of 1 cancel out at any mark, so only the fees are missing from the 2000.
  expect(valueOf('ann').plus(valueOf('ben')).plus(fees).toFixed()).toBe('2000')
})

test('what breaks a rule is refused, and says which', () => {
  const { engine, order } = open()
  const refusals = [
    [order(true, 1, 2500.55), 'tick size'],
    [order(true, 0.001, 2500), 'minimum value'],
    [order(true, 0.000_01, 2500), 'invalid size'],
    [order(false, 1, 2500, { reduceOnly: true }), 'Reduce only'],
    [
      order(false, 0, 2000, {
        reduceOnly: true,
        trigger: { kind: 'sl', price: decimal(2300), isMarket: true },
      }),
      'Reduce only',
    ],
    [order(true, 100, 2500), 'Insufficient margin'],
    [order(true, 1, 2000, { tif: 'Ioc' }), 'could not immediately match'],
    [order(true, 1, 2600, { tif: 'Alo' }), 'Post only'],
  ] as const
  // One engine serves all cases, because a refused order leaves nothing behind for the next. The
  // last two get past the checks before trading and are refused only at the book.
  for (const [request, reason] of refusals) {
    expect(engine.place('ann', [request])).toEqual([{ error: expect.stringContaining(reason) }])
  }
  expect(engine.listOrders('ann')).toEqual([])
})

test('a stop that goes with an order waits for it, and the first that goes off ends the other', () => {
  const { engine, order, setPrice, sizeOf } = open()
  const stop = (kind: 'tp' | 'sl', price: number, worst: number) =>
    order(false, 1, worst, { reduceOnly: true, trigger: { kind, price: decimal(price), isMarket: true } })
  const statuses = engine.place(
    'ann',
    [order(true, 1, 2400), stop('tp', 2450, 2300), stop('sl', 2300, 2100)],
    'normalTpsl',
  )
  expect(statuses.slice(1)).toEqual(['waitingForFill', 'waitingForFill'])
  // The new offers at about 2392 run into ann's resting bid, which fills at her own 2400. That
  // frees both stops, and 2390 lies between 2300 and 2450, so they stay.
  setPrice(2390)
  expect([sizeOf('ann'), engine.listOrders('ann').length]).toEqual([1, 2])
  // 2299 is below the stop at 2300: it sells the coin, and the profit order of the same group is
  // canceled.
  setPrice(2299)
  expect([sizeOf('ann'), engine.listOrders('ann').length]).toEqual([0, 0])

  engine.place('ben', [order(true, 1, 2400), stop('sl', 2250, 2000)], 'normalTpsl')
  engine.place('ben', [order(false, 1, 2700, { reduceOnly: true })])
  // This brings ben to zero, which must also end his stop and the resting sale at 2700; left
  // alone, they could act on a later position.
  engine.place('ben', [order(false, 1, 2200, { reduceOnly: true, tif: 'Ioc' })])
  expect([sizeOf('ben'), engine.listOrders('ben')]).toEqual([0, []])

  // While a part is filled, its stop still waits, and goes with the rest.
  engine.place('ann', [order(false, 0.5, 2299)])
  const half = engine.place('ben', [order(true, 1, 2299), stop('sl', 2250, 2000)], 'normalTpsl')
  expect(half[1]).toBe('waitingForFill')
  // Orders in the book are listed before waiting ones, so the first is the unfilled half of the
  // purchase, not its stop.
  engine.cancel('ben', engine.listOrders('ben')[0]?.oid ?? 0)
  expect([sizeOf('ben'), engine.listOrders('ben')]).toEqual([0.5, []])
})

test('whoever turns from long to short keeps the new stop, and the old one ends', () => {
  const { engine, order, setPrice, sizeOf } = open()
  const stop = (isBuy: boolean, price: number, worst: number) =>
    order(isBuy, 0, worst, {
      reduceOnly: true,
      trigger: { kind: 'sl', price: decimal(price), isMarket: true },
    })
  engine.place('ann', [order(true, 1, 2600, { tif: 'Ioc' })])
  engine.place('ann', [stop(false, 2300, 2000)], 'positionTpsl')
  // The book gives it in two parts, and the first leaves some of the long.
  engine.place('ben', [order(true, 0.5, 2499)])
  // The first 0.5 goes to ben and leaves a long of 0.5, so the old stop stays; the next 1.5 turn
  // it into a short of 1 and end that stop. The entry fills at once, so the new stop is checked
  // against the short that is already there.
  engine.place('ann', [order(false, 2, 2400, { tif: 'Ioc' }), stop(true, 2600, 3000)], 'normalTpsl')
  expect(sizeOf('ann')).toBe(-1)
  expect(engine.listOrders('ann').map(({ isBuy }) => isBuy)).toEqual([true])
  // Size 0 is worked out only when the stop goes off: here it buys back the whole short of 1.
  setPrice(2601)
  expect([sizeOf('ann'), engine.listOrders('ann')]).toEqual([0, []])
})

test('a position is closed at the price that was told, and nobody loses more than he has', () => {
  for (const type of ['cross', 'isolated'] as const) {
    const { engine, order, setPrice, sizeOf, valueOf, fills } = open()
    expect(engine.setLeverage('ann', 'ETH', { type, value: 10 })).toBeUndefined()
    engine.place('ann', [order(true, 3, 2600, { tif: 'Ioc' })])
    const account = engine.getAccount('ann')
    const [position] = account.positions.values()
    const price = findLiquidationPrice(account, position, engine.markOf)?.toNumber() ?? 0
    // Rounded outwards by one more on either side, so that the position must survive just above
    // the price and be closed just below it.
    setPrice(Math.ceil(price) + 1)
    expect(sizeOf('ann')).toBe(3)
    setPrice(Math.floor(price) - 1)
    expect([sizeOf('ann'), fills.at(-1)?.isLiquidation]).toEqual([0, true])
    expect(valueOf('ann').gt(0)).toBe(true)
  }
})

test.each([
  { type: 'cross', left: 0 },
  { type: 'isolated', left: 500 },
] as const)('a price that jumps far takes no more than the margin: $type', ({ type, left }) => {
  const { engine, order, setPrice, sizeOf, valueOf } = open()
  engine.setLeverage('ann', 'ETH', { type, value: 10 })
  engine.place('ann', [order(true, 2, 2600, { tif: 'Ioc' })])
  // The loss is about 3000 on 1000 of money. Cross loses everything and the debt is set to 0;
  // isolated loses only the 500 set aside, 2 × 2500 / 10.
  setPrice(1000)
  expect(sizeOf('ann')).toBe(0)
  // But for the fee.
  expect(Math.abs(valueOf('ann').toNumber() - left)).toBeLessThan(5)
})

test('margin moves in and out of an isolated position, funding goes from long to short', () => {
  const { engine, order, valueOf } = open()
  engine.setLeverage('ann', 'ETH', { type: 'isolated', value: 10 })
  engine.place('ann', [order(true, 1, 2600, { tif: 'Ioc' })])
  const before = valueOf('ann')
  expect(engine.addMargin('ann', 'ETH', decimal(100))).toBeUndefined()
  expect(engine.addMargin('ann', 'ETH', decimal(-90))).toBeUndefined()
  // The margin starts just under 250 and has nearly 260 after the two moves. Another 100 less
  // would leave under 160, while 2500 / 10 = 250 must stay.
  expect(engine.addMargin('ann', 'ETH', decimal(-100))).toContain('Too much')
  expect(engine.addMargin('ann', 'ETH', decimal(10_000))).toContain('Insufficient')
  // Money moved between the account and its position changes neither's sum.
  expect(valueOf('ann').eq(before)).toBe(true)
  engine.payFunding()
  // One coin at 2500 × 0.0000125 for one hour.
  expect(before.minus(valueOf('ann')).toFixed()).toBe('0.03125')
})
