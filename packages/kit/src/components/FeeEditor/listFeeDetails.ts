import { ETranslations } from '@shared/locale/ETranslations'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import { FEE_RATE_UNIT } from './feePrices'

/** What a fee is made of. The unit is a finished text or one to translate. */
type FeeDetail = { label: ETranslations; value: string; unit: string | { id: ETranslations } }

export function listFeeDetails({
  common,
  feeTron,
  feeUTXO,
  feeDot,
  gasEIP1559,
  gas,
}: FeeInfoUnit): FeeDetail[] {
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
        unit: { id: ETranslations.bandwidth_energy_energy },
      },
    ]
    return resources.flatMap(({ amount, ...detail }) =>
      amount > 0 ? [{ ...detail, value: String(amount) }] : [],
    )
  }
  if (gasEIP1559) {
    return [
      { label: ETranslations.fee_max_fee, value: gasEIP1559.maxFeePerGas, unit },
      { label: ETranslations.form__priority_fee, value: gasEIP1559.maxPriorityFeePerGas, unit },
    ]
  }
  if (feeDot) return [{ label: ETranslations.form__priority_fee, value: feeDot.extraTipInDot, unit }]
  if (feeUTXO) return [{ label: ETranslations.fee_fee_rate, value: feeUTXO.feeRate, unit: FEE_RATE_UNIT }]
  return gas ? [{ label: ETranslations.global_gas_price, value: gas.gasPrice, unit }] : []
}
