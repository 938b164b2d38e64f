import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'

/** A price that the user may type, in the network's fee unit. Missing in fees of another kind. */
type FeePrice = {
  label: ETranslations
  read: (fee: FeeInfoUnit) => string | undefined
  /** Where it isn't the network's fee unit. */
  unit?: string
}

/** For a virtual byte. */
export const FEE_RATE_UNIT = 'sat/vB'

export type FeePriceName = 'maxBaseFee' | 'priorityFee' | 'gasPrice' | 'feeRate' | 'tip'

export const feePrices: Record<FeePriceName, FeePrice> = {
  maxBaseFee: {
    label: ETranslations.transaction_max_base_fee,
    read: ({ gasEIP1559 }) =>
      gasEIP1559 &&
      toDecimal(gasEIP1559.maxFeePerGas).minus(toDecimal(gasEIP1559.maxPriorityFeePerGas)).toFixed(),
  },
  priorityFee: {
    label: ETranslations.form__priority_fee,
    read: ({ gasEIP1559 }) => gasEIP1559?.maxPriorityFeePerGas,
  },
  // Where a tip can be added, the rest is the network's own price.
  gasPrice: {
    label: ETranslations.global_gas_price,
    read: ({ gas, feeDot }) => (feeDot ? undefined : gas?.gasPrice),
  },
  feeRate: {
    label: ETranslations.fee_fee_rate,
    read: ({ feeUTXO }) => feeUTXO?.feeRate,
    unit: FEE_RATE_UNIT,
  },
  tip: { label: ETranslations.form__priority_fee, read: ({ feeDot }) => feeDot?.extraTipInDot },
}

const names: FeePriceName[] = ['maxBaseFee', 'priorityFee', 'gasPrice', 'feeRate', 'tip']

/** What can be typed for a fee of this kind. Nothing on chains whose fees can't be changed. */
export const listFeePrices = (fee: FeeInfoUnit): FeePriceName[] =>
  names.filter((name) => feePrices[name].read(fee) !== undefined)

type FeePrices = Partial<Record<FeePriceName, string>>

export const readFeePrices = (fee: FeeInfoUnit): FeePrices =>
  Object.fromEntries(listFeePrices(fee).map((name) => [name, feePrices[name].read(fee)]))

/** The same fee at other prices. */
export function writeFeePrices({ fee, prices }: { fee: FeeInfoUnit; prices: FeePrices }): FeeInfoUnit {
  const { gasEIP1559, gas, feeUTXO, feeDot } = fee
  const { maxBaseFee = '0', priorityFee = '0', gasPrice = '0', feeRate = '0', tip = '0' } = prices
  return {
    ...fee,
    ...(gasEIP1559 && {
      gasEIP1559: {
        ...gasEIP1559,
        maxFeePerGas: toDecimal(maxBaseFee).plus(toDecimal(priorityFee)).toFixed(),
        maxPriorityFeePerGas: priorityFee,
      },
    }),
    ...(gas && !feeDot && { gas: { ...gas, gasPrice } }),
    ...(feeUTXO && { feeUTXO: { ...feeUTXO, feeRate } }),
    ...(feeDot && { feeDot: { extraTipInDot: tip || '0' } }),
  }
}
