/*
 * Judges a typed price in a fixed order: whether it is a usable number, whether it reaches the
 * least price, and then, unless a transaction is replaced, how it compares with the presets. The
 * first finding ends the check, so at most one message comes back, and an empty object means there
 * is nothing to say.
 */
import { BigNumber } from 'bignumber.js'
import { REPLACE_TX_FEE_UP_RATIO } from '@shared/constants/feeRatios'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import { findAmountProblem } from '../AmountInput/findAmountProblem'
import { feePrices, type FeePriceName } from './feePrices'

const translate = (id: ETranslations, values?: Record<string, string>) =>
  appLocale.intl.formatMessage({ id }, values)

/** An error keeps a price from being used, a warning doesn't. */
export function checkFeePrice({
  name,
  text,
  presets,
  replacedFee,
}: {
  name: FeePriceName
  text: string
  presets: FeeInfoUnit[]
  /** Of the transaction that is to be replaced. Then nothing but its price counts. */
  replacedFee?: FeeInfoUnit
}): { error?: string; warning?: string } {
  const { label, read } = feePrices[name]
  // Empty text skips this check and counts as 0 below: an error for most prices, but fine for a
  // tip.
  const problem = text && findAmountProblem(text, presets[0]?.common.feeDecimals)
  if (problem) return { error: translate(problem) }
  const price = toDecimal(text || 0)

  // Networks take a replacement only at a price that is clearly higher.
  const replacedPrice = replacedFee && read(replacedFee)
  // A replaced maximum of 30 with a tip of 2 has a base share of 28, so at least 30.8 is needed.
  // Rounding down could end below the required ratio.
  const lowest = toDecimal(replacedPrice ?? 0)
    .times(REPLACE_TX_FEE_UP_RATIO)
    .decimalPlaces(replacedFee?.common.feeDecimals ?? 0, BigNumber.ROUND_UP)
  const isOptional = name === 'tip'
  if (!(price.gt(0) || isOptional) || price.lt(lowest)) {
    const value = formatWholeAmount(lowest.toFixed())
    return { error: translate(ETranslations.form_must_greater_then_value, { value }) }
  }
  if (replacedPrice !== undefined) return {}

  // The presets count with their whole maximum here, not the base share that read gives: with
  // maximums of 22, 33 and 44, the warning starts above 44.
  const highestOf = ({ gasEIP1559 }: FeeInfoUnit) => gasEIP1559?.maxFeePerGas
  const known = presets
    .map((preset) => toDecimal(name === 'maxBaseFee' ? highestOf(preset) : read(preset)))
    .filter((preset) => preset.gt(0))
  // Without the length check, every would be true for an empty list and any price would get a
  // warning.
  const isAboveAll = known.length > 0 && known.every((preset) => price.gt(preset))
  const isBelowAll = known.length > 0 && known.every((preset) => price.lt(preset))

  if (name === 'maxBaseFee') {
    if (price.lt(toDecimal(presets[0]?.gasEIP1559?.baseFeePerGas || 0))) {
      return { warning: translate(ETranslations.max_base_fee_lower_then_base_fee_alert_message) }
    }
    const something = translate(label)
    return isAboveAll ? { warning: translate(ETranslations.fee_fee_rate_too_high, { something }) } : {}
  }
  if (isBelowAll) {
    return { warning: translate(ETranslations.fee_fee_rate_too_low, { feeParam: translate(label) }) }
  }
  if (!isAboveAll) return {}
  const something = translate(label)
  return {
    warning: translate(ETranslations.form_global_error_something_higher_then_necessary, { something }),
  }
}
