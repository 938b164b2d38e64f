/*
 * Turns a fee into rows of label, value and unit. Tron resources come first, then EIP-1559 fees,
 * and any other kind goes through the prices that can be typed for it. The list is empty where
 * none of these has something to tell.
 */
import { ETranslations } from '@shared/locale/ETranslations'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import { feePrices, listFeePrices } from './feePrices'

/** What a fee is made of. The unit is a finished text or one to translate. */
type FeeDetail = { label: ETranslations; value: string; unit: string | { id: ETranslations } }

export function listFeeDetails(fee: FeeInfoUnit): FeeDetail[] {
  const { common, feeTron, gasEIP1559 } = fee
  const { feeSymbol: unit } = common
  if (feeTron) {
    const resources = [
      {
        label: ETranslations.bandwidth_consumed,
        amount: feeTron.requiredBandwidth,
        unit: { id: ETranslations.bandwidth_energy_bandwidth },
      },
      {
        label: ETranslations.energy_consumed,
        amount: feeTron.requiredEnergy,
        unit: { id: ETranslations.energy_unit },
      },
    ]
    // An amount of 0 gets no row, so a fee that uses neither resource gives an empty list.
    return resources.flatMap(({ amount, ...detail }) =>
      amount > 0 ? [{ ...detail, value: String(amount) }] : [],
    )
  }
  // Handled before the general way, which would show the base share: a maximum of 22 with a tip of
  // 1 would appear as 21.
  if (gasEIP1559) {
    return [
      { label: ETranslations.fee_max_fee, value: gasEIP1559.maxFeePerGas, unit },
      { label: ETranslations.form__priority_fee, value: gasEIP1559.maxPriorityFeePerGas, unit },
    ]
  }
  return listFeePrices(fee).flatMap((name) => {
    const { label, read, getUnit } = feePrices[name]
    const value = read(fee)
    // What is the fee itself is told already.
    return value === undefined || name === 'wholeFee' ? [] : [{ label, value, unit: getUnit?.(fee) ?? unit }]
  })
}
