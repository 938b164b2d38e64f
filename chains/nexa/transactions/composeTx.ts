/*
 * Chooses the coins for a payment and works out the fee, in whole units. A maximum send takes all
 * usable coins; other payments add one at a time, the largest first, until amount, fee and change
 * fit. Change isn't listed in the result, since toTransaction works it out again from inputs,
 * outputs and gas. When nothing fits, the reason is returned, not thrown.
 */
import type { EncodedTxNexa, NexaUtxo } from './encodedTx'
import { getTxSize, sumAmounts, toOutput } from './nexaTx'

/** Transactions with more coins are refused. */
const MAX_COINS = 256
/** Nor are outputs taken that have less. */
export const LEAST_AMOUNT = 546n

/** What keeps an account's coins from making a payment. */
export type TxShortage = { shortage: 'balance' | 'change' | 'room' }

const toInput = ({ txId: id, satoshis }: NexaUtxo) => ({ id, amount: BigInt(satoshis) })

/** As many as one transaction takes, the largest first. */
export const listUsable = (coins: readonly NexaUtxo[]): NexaUtxo[] =>
  coins.toSorted((a, b) => (BigInt(a.satoshis) < BigInt(b.satoshis) ? 1 : -1)).slice(0, MAX_COINS)

export const sumCoins = (coins: readonly NexaUtxo[]): bigint => sumAmounts(coins.map(toInput))

/** Takes as few coins as will do. */
export function composeTx({
  coins,
  payment: { address, amount },
  isMax,
  changeAddress,
  getFee,
}: {
  coins: readonly NexaUtxo[]
  payment: { address: string; amount: bigint }
  /** The payment gets all there is, less the fee. */
  isMax?: boolean
  changeAddress: string
  getFee: (txSize: number) => bigint
}): Omit<EncodedTxNexa, 'spendable' | 'tooMany'> | TxShortage {
  const usable = listUsable(coins)
  const output = toOutput({ address, amount })
  // Needed for its size only: an amount takes 8 bytes whatever its value, so 0 measures the same
  // as the real change.
  const change = toOutput({ address: changeAddress, amount: 0n })
  const measure = (inputs: NexaUtxo[], outputs: (typeof output)[]) => {
    const estimateTxSize = getTxSize({ inputs: inputs.map(toInput), outputs })
    return { estimateTxSize, fee: getFee(estimateTxSize) }
  }
  const finish = (
    inputs: NexaUtxo[],
    units: bigint,
    { fee, estimateTxSize }: ReturnType<typeof measure>,
  ) => ({
    inputs,
    outputs: [{ address, satoshis: units.toString(), outType: output.type }],
    gas: fee.toString(),
    estimateTxSize,
  })

  if (isMax) {
    const size = measure(usable, [output])
    const units = sumCoins(usable) - size.fee
    return units < LEAST_AMOUNT ? { shortage: 'balance' } : finish(usable, units, size)
  }
  let shortage: TxShortage['shortage'] = 'balance'
  // Take coins of 60000 and 50000, an amount of 58700 and a flat fee of 1000. The first coin
  // leaves 1300, so change would be 300, which is below 546. With the second coin, change is 50300
  // and the payment is made.
  for (const count of usable.keys()) {
    const inputs = usable.slice(0, count + 1)
    const left = sumCoins(inputs) - amount
    if (left < 0n) continue
    const withChange = measure(inputs, [output, change])
    if (left - withChange.fee >= LEAST_AMOUNT) return finish(inputs, amount, withChange)
    const bare = measure(inputs, [output])
    // Only an exact fit goes without change, as toTransaction would make an output of any rest.
    if (left === bare.fee) return finish(inputs, amount, bare)
    if (left > bare.fee) shortage = 'change'
  }
  // If the coins together exceed the amount but number more than 256, the limit is named as the
  // reason, not the balance.
  return {
    shortage:
      shortage === 'balance' && sumCoins(coins) > amount && coins.length > MAX_COINS ? 'room' : shortage,
  }
}
