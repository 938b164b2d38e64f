import { ALGO_TX_MIN_FEE } from '@chains/display'
import { parseAmount } from '@shared/numbers/parseAmount'

/** In microalgos, from a fee in ALGO that the user chose. */
export function parseFee({ fee, decimals }: { fee: string; decimals: number }): bigint {
  const [units, least] = [fee, ALGO_TX_MIN_FEE].map((amount) => parseAmount({ amount, decimals }))
  return units < least ? least : units
}
