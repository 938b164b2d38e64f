import { toDecimal } from '@shared/numbers/toDecimal'
import type { EstimateFeeResult } from '@shared/types/estimateFeeResult'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { VaultSettings } from '@shared/types/vaultSettings'

/**
 * What an estimate offers, from slow to fast. Nothing where the chain has no levels. Each is of one kind: a server that
 * tells several could have one shown and another paid.
 */
export function listFeeLevels(
  { common, ...kinds }: EstimateFeeResult,
  { allowZeroFee = false }: Pick<VaultSettings, 'allowZeroFee'> = {},
): FeeInfoUnit[] {
  const { gasEIP1559, gas, feeUTXO, feeDot, ...others } = kinds
  if (gasEIP1559) return gasEIP1559.map((level) => ({ common, gasEIP1559: level }))
  if (gas) {
    return gas.map((level, index) => ({ common, gas: level, ...(feeDot && { feeDot: feeDot[index] }) }))
  }
  // These come with the fastest first.
  if (feeUTXO) return feeUTXO.map((level) => ({ common, feeUTXO: level })).toReversed()
  const [kind, levels] = Object.entries(others).find(([, found]) => found !== undefined) ?? []
  if (kind && levels) return levels.map((level) => ({ common, [kind]: level }))
  // The same for everybody. Elsewhere, a fee of 0 only means that nobody could tell it.
  return allowZeroFee || toDecimal(common.baseFee || 0).gt(0) ? [{ common }] : []
}
