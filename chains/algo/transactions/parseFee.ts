import { parseAmount } from '@shared/numbers/parseAmount'

/** In microalgos: the network takes nothing for less. */
const ALGO_TX_MIN_FEE = 1000n

/** From a fee in ALGO that the user chose. */
export function parseFee({ fee, decimals }: { fee: string; decimals: number }): bigint {
  const units = parseAmount({ amount: fee, decimals })
  return units < ALGO_TX_MIN_FEE ? ALGO_TX_MIN_FEE : units
}
