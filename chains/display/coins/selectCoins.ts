import { BigNumber } from 'bignumber.js'
import { EOutputsTypeForCoinSelect } from '@shared/enums/coinSelectOutputs'
import { KelvraLocalError } from '@shared/errors'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { BtcEncodedTx, BtcInputForCoinSelect } from '@shared/types/btcEncodedTx'
import { getTxSize } from './getTxSize'

/** All that a choice goes by. A transaction keeps it, so that another fee chooses among the same coins. */
export type CoinTerms = Pick<
  BtcEncodedTx,
  'inputsForCoinSelect' | 'outputsForCoinSelect' | 'changeForCoinSelect'
>

export type CoinChoice = {
  /** What the coins are worth pays the outputs and the fee. */
  isEnough: boolean
  /** Of coins that stay behind since one payment doesn't take as many. */
  tooMany: bigint
  /** Of coins that cost more than they bring. */
  tooSmall: bigint
  /** Of all coins that are worth spending at this rate, and fit into one payment. */
  spendable: bigint
  inputs: BtcInputForCoinSelect[]
  fee: bigint
  txSize: number
  /** Missing where the rest is too small for an output: then it goes into the fee. */
  change?: bigint
  /** Of the output that takes all there is. */
  maxAmount?: bigint
}

/** In virtual bytes. Nodes pass on nothing larger. */
const MAX_TX_SIZE = 100_000

type Coin = { input: BtcInputForCoinSelect; amount: bigint }

const sumUp = (coins: readonly Coin[]) => coins.reduce((sum, { amount }) => sum + amount, 0n)

const byAmount = (a: Coin, b: Coin) => (a.amount < b.amount ? 1 : a.amount > b.amount ? -1 : 0)

/**
 * Chooses the coins of a payment at a fee rate, in the smallest unit for a virtual byte. The same terms give the same
 * choice: what a screen shows by it is what gets signed.
 */
export function selectCoins({
  inputsForCoinSelect,
  outputsForCoinSelect,
  changeForCoinSelect,
  feeRate,
}: CoinTerms & { feeRate: string }): CoinChoice {
  const rate = toDecimal(feeRate)
  if (!rate.isFinite() || rate.lt(0)) throw new KelvraLocalError(`Not a fee rate: "${feeRate}"`)
  const outputScripts = outputsForCoinSelect.map(({ scriptLength: length }) => ({ length }))
  const changeScript = changeForCoinSelect && { length: changeForCoinSelect.scriptLength }
  const wanted = outputsForCoinSelect.reduce((sum, { value }) => sum + BigInt(value), 0n)
  const whole = outputsForCoinSelect.find(({ type }) => type === EOutputsTypeForCoinSelect.SendMax)

  // Parts of the smallest unit count as a whole one.
  const getFee = (size: number) => BigInt(rate.times(size).integerValue(BigNumber.ROUND_CEIL).toFixed())
  const measure = (coins: readonly Coin[], hasChange = false) => {
    const inputCounts: Parameters<typeof getTxSize>[0]['inputCounts'] = {}
    for (const { input } of coins) inputCounts[input.encoding] = (inputCounts[input.encoding] ?? 0) + 1
    const scripts = hasChange && changeScript ? [...outputScripts, changeScript] : outputScripts
    const txSize = getTxSize({ inputCounts, outputScripts: scripts })
    return { txSize, fee: getFee(txSize) }
  }
  const costs = new Map<string, bigint>()
  const getCost = ({ input }: Coin) => {
    const known = costs.get(input.encoding)
    if (known !== undefined) return known
    const size = (count: number) => getTxSize({ inputCounts: { [input.encoding]: count }, outputScripts })
    const cost = getFee(size(2) - size(1))
    costs.set(input.encoding, cost)
    return cost
  }
  const takeFitting = (coins: readonly Coin[]): readonly Coin[] => {
    const { txSize } = measure(coins, true)
    if (txSize <= MAX_TX_SIZE || coins.length === 0) return coins
    return takeFitting(coins.slice(0, Math.floor((coins.length * MAX_TX_SIZE) / txSize)))
  }
  const all = inputsForCoinSelect.map((input) => ({ input, amount: BigInt(input.amount) }))
  // A coin that costs more than it brings would only make the payment dearer.
  const worthwhile = all.filter((coin) => coin.amount > getCost(coin)).toSorted(byAmount)
  const coins = takeFitting(worthwhile)
  const [spendable, worth] = [sumUp(coins), sumUp(worthwhile)]
  const limits = { spendable, tooMany: worth - spendable, tooSmall: sumUp(all) - worth }

  const settle = (chosen: readonly Coin[]): CoinChoice => {
    const inputs = chosen.map(({ input }) => input)
    const total = sumUp(chosen)
    const bare = measure(chosen)
    const left = total - wanted
    if (whole) {
      const maxAmount = left - bare.fee
      return { ...bare, ...limits, inputs, maxAmount, isEnough: maxAmount >= BigInt(whole.dustLimit) }
    }
    if (inputs.length === 0 || left < bare.fee) return { ...bare, ...limits, inputs, isEnough: false }
    const withChange = measure(chosen, true)
    const change = left - withChange.fee
    return changeForCoinSelect && change >= BigInt(changeForCoinSelect.dustLimit)
      ? { ...withChange, ...limits, inputs, change, isEnough: true }
      : { ...bare, ...limits, inputs, fee: left, isEnough: true }
  }

  if (whole) return settle(coins)
  // What waits for its block may still be replaced, and the payment with it.
  const settledCoins = coins.filter(({ input }) => !input.isWaiting)
  return settle(
    pickCoins({ coins: settledCoins, wanted, measure }) ?? pickCoins({ coins, wanted, measure }) ?? coins,
  )
}

/** The smallest coin that is enough alone, else the biggest ones: fewer coins cost less. */
function pickCoins({
  coins,
  wanted,
  measure,
}: {
  /** The biggest first. */
  coins: readonly Coin[]
  wanted: bigint
  measure: (coins: readonly Coin[]) => { fee: bigint }
}): Coin[] | undefined {
  const single = coins.findLast(
    (coin) => coin.amount >= wanted && coin.amount >= wanted + measure([coin]).fee,
  )
  if (single) return [single]
  let total = 0n
  for (const [index, { amount }] of coins.entries()) {
    total += amount
    if (total < wanted) continue
    const chosen = coins.slice(0, index + 1)
    if (total >= wanted + measure(chosen).fee) return chosen
  }
  return undefined
}
