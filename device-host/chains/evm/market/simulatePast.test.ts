/*
 * Starts a chain twice on the same state directory and compares what its exchange and its earn
 * products tell about the past. The first start has to find a new chain and fill in the trades and
 * loans; the second has to find them there already. Each reading stops its chain before it
 * returns, so the next start works from what was left in the directory.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, it } from 'vitest'
import { evmChain } from '../evmChain'

it('gives a new chain a month of trades and loans up to today, and an older one nothing', async () => {
  const stateDir = await mkdtemp(join(tmpdir(), 'past-'))
  const readGold = async () => {
    const chain = await evmChain({ hasExchange: true, hasEarn: true, hasPast: true }).start({ stateDir })
    const exchange = await chain.openExchange?.()
    const earn = await chain.openEarn?.()
    const rates = await Promise.all(
      earn?.products.filter(({ vault }) => vault).map((product) => earn.readRates(product)) ?? [],
    )
    const [book] = (await exchange?.market.readBooks([exchange.tokens[2] ?? ''])) ?? []
    const tip = await chain.readTip?.()
    await chain.stop()
    if (!book) throw new Error('There is no exchange')
    return { ...book, tip, rates }
  }
  const { trades, prices, now, tip, rates } = await readGold()
  const simulated = trades.filter(({ isSimulated }) => isSimulated)
  expect(simulated).toHaveLength(150)
  // In days. Blocks crowd towards today: over 30 days the first of 150 is about 29.8 days old, and
  // the last 27 fall within one day.
  const ages = simulated.map(({ time }) => (now - time) / 86_400)
  expect(ages[0]).toBeGreaterThan(29)
  expect(ages.filter((age) => age < 1).length).toBeGreaterThan(20)
  expect(ages.at(-1)).toBeGreaterThan(0)
  // The waves end at zero today, so only the random part is left: at most 0.1 %, or 0.08 of 80,
  // where 0.5 is allowed.
  expect(prices.at(-1)?.price.toNumber()).toBeCloseTo(80, 0)

  expect(rates).toHaveLength(3)
  for (const known of rates) {
    expect(known).toHaveLength(7)
    expect((known.at(-1)?.time ?? 0) - (known[0]?.time ?? 0)).toBeGreaterThan(24 * 86_400)
    expect(known.at(-1)?.rate.toNumber()).toBeCloseTo(known[0]?.rate.toNumber() ?? 0, 0)
  }

  // A past simulated again would add trades and move the tip.
  const later = await readGold()
  expect(later).toMatchObject({ tip, rates, trades: { length: trades.length } })
  await rm(stateDir, { recursive: true })
}, 60_000)
