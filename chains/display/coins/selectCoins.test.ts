/*
 * Checks selectCoins with made-up coins of one kind: which ones a payment takes, that coins
 * waiting for their block are a last resort, that the sums balance at random rates, and that a
 * thousand coins take little time. The helpers turn plain numbers into coins and terms, and a
 * choice back into amounts. At the default rate of 1, one coin and one output come to 110 virtual
 * bytes, and a second coin adds 68.
 */
import { describe, expect, it } from 'vitest'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { EOutputsTypeForCoinSelect } from '@shared/enums/coinSelectOutputs'
import type { BtcInputForCoinSelect } from '@shared/types/btcEncodedTx'
import { selectCoins } from './selectCoins'
import type { CoinChoice } from './selectCoins'

const { Payment, SendMax } = EOutputsTypeForCoinSelect
const segwit = { address: '', scriptLength: 22, dustLimit: '294' }

/**
 * The index becomes vout, which tells the coins of one call apart. The fields come last and so
 * replace the defaults.
 */
const createCoins = (amounts: readonly number[], fields: Partial<BtcInputForCoinSelect> = {}) =>
  amounts.map((amount, vout) => ({
    txId: 'a',
    vout,
    amount: String(amount),
    address: '',
    path: '',
    encoding: EAddressEncodings.P2WPKH,
    ...fields,
  }))

/**
 * Sending all has the value 0, since selectCoins works out maxAmount from the coins.
 */
const select = (coins: BtcInputForCoinSelect[], amount: number | 'all', feeRate = '1') =>
  selectCoins({
    inputsForCoinSelect: coins,
    outputsForCoinSelect: [
      amount === 'all'
        ? { ...segwit, type: SendMax, value: '0' }
        : { ...segwit, type: Payment, value: String(amount) },
    ],
    changeForCoinSelect: { ...segwit, path: '' },
    feeRate,
  })
const listAmounts = ({ inputs }: CoinChoice) => inputs.map(({ amount }) => Number(amount))

// In the last case 60 and 50 are below the 68 that an input costs, and 9100 misses 9000 + 110, so
// the coins listed are those of a choice that isn't enough.
describe('a payment', () => {
  it.each([
    ['the smallest coin that is enough alone', 4000, [9000, 5000, 2000], [5000]],
    ['as few others as will do', 10_000, [9000, 2000, 500, 5000], [9000, 5000]],
    ['no coin that costs more than it brings', 9000, [9100, 60, 50], [9100]],
  ])('takes %s', (_case, amount, amounts, expected) => {
    expect(listAmounts(select(createCoins(amounts), amount))).toEqual(expected)
  })

  it('takes what waits for its block only when the rest isn’t enough', () => {
    const waiting = createCoins([5000], { txId: 'b', isWaiting: true })
    const coins = [...waiting, ...createCoins([9000])]
    expect(listAmounts(select(coins, 4000))).toEqual([9000])
    expect(listAmounts(select(coins, 12_000))).toEqual([9000, 5000])
  })

  it('balances at any rate, never below it, and leaves no dust', () => {
    let seed = 7
    // The fixed seed repeats the same rounds on each run, and the products stay below 2^53, so
    // they are exact.
    const random = (below: number) => {
      seed = (seed * 48_271) % 2_147_483_647
      return seed % below
    }
    for (let round = 0; round < 500; round += 1) {
      const coins = createCoins(Array.from({ length: 1 + random(12) }, () => 1 + random(100_000)))
      const feeRate = String(random(400) / 10)
      const amount = random(8) === 0 ? 'all' : 294 + random(300_000)
      const choice = select(coins, amount, feeRate)
      if (!choice.isEnough) continue
      const { fee, txSize, change = 0n, maxAmount = BigInt(amount === 'all' ? 0 : amount) } = choice
      const spent = choice.inputs.reduce((sum, coin) => sum + BigInt(coin.amount), 0n)
      expect(spent).toBe(maxAmount + change + fee)
      expect(Number(fee)).toBeGreaterThan(Number(feeRate) * txSize - 0.001)
      // A rest under 294 goes into the fee, which may then exceed the rate by that rest and by
      // what the 31 bytes of a change output would have cost.
      expect(change === 0n || change >= 294n).toBe(true)
      // Nothing is given away that could come back.
      if (amount !== 'all' && change === 0n)
        expect(Number(fee)).toBeLessThan(Number(feeRate) * (txSize + 31) + 295)
    }
  })

  it('is quick with a thousand coins, however many it needs', () => {
    // The 800 biggest bring 1,279,600, less than the amount, so the choice has to hold more.
    const coins = createCoins(Array.from({ length: 1000 }, (_, index) => 1000 + index))
    const startedAt = performance.now()
    const choice = select(coins, 1_300_000)
    expect(choice.isEnough && choice.inputs.length).toBeGreaterThan(800)
    expect(performance.now() - startedAt).toBeLessThan(500)
  })
})
