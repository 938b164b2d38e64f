import { toDecimal } from '@shared/numbers/toDecimal'
import type { EstimateFeeResult } from '@shared/types/estimateFeeResult'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'

/** What an estimate offers, from slow to fast. Nothing where the chain has no levels. */
export function listFeeLevels({ common, ...kinds }: EstimateFeeResult): FeeInfoUnit[] {
  const { gasEIP1559, gas, feeUTXO, ...others } = kinds
  if (gasEIP1559) return gasEIP1559.map((level) => ({ common, gasEIP1559: level }))
  if (gas) return gas.map((level) => ({ common, gas: level }))
  // These come with the fastest first.
  if (feeUTXO) return feeUTXO.map((level) => ({ common, feeUTXO: level })).toReversed()
  const [kind, levels] = Object.entries(others).find(([, found]) => found !== undefined) ?? []
  if (kind && levels) return levels.map((level) => ({ common, [kind]: level }))
  // The same for everybody.
  return toDecimal(common.baseFee || 0).gt(0) ? [{ common }] : []
}
