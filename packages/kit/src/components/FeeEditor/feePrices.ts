import { BigNumber } from 'bignumber.js'
import { ALGO_TX_MIN_FEE, calculateSuiTotalFee, getFeeRateUnit } from '@chains/display'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'

/** A price that the user may type, in the network's fee unit. Missing in fees of another kind. */
type FeePrice = {
  label: ETranslations
  read: (fee: FeeInfoUnit) => string | undefined
  /** Where it isn't the network's fee unit. */
  getUnit?: (fee: FeeInfoUnit) => string
}

export type FeePriceName = 'maxBaseFee' | 'priorityFee' | 'gasPrice' | 'feeRate' | 'wholeFee' | 'tip'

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
    read: ({ gas, feeBudget, feeDot }) => (feeDot ? undefined : (feeBudget ?? gas)?.gasPrice),
  },
  feeRate: {
    label: ETranslations.fee_fee_rate,
    read: ({ feeUTXO, feeCkb }) => (feeUTXO ?? feeCkb)?.feeRate,
    getUnit: getFeeRateUnit,
  },
  // Algorand charges neither for size nor for work.
  wholeFee: {
    label: ETranslations.swap_history_detail_network_fee,
    read: ({ feeAlgo }) => feeAlgo?.baseFee,
  },
  tip: { label: ETranslations.form__priority_fee, read: ({ feeDot }) => feeDot?.extraTipInDot },
}

const names: FeePriceName[] = ['maxBaseFee', 'priorityFee', 'gasPrice', 'feeRate', 'wholeFee', 'tip']

/** What can be typed for a fee of this kind. Nothing on chains whose fees can't be changed. */
export const listFeePrices = (fee: FeeInfoUnit): FeePriceName[] =>
  names.filter((name) => feePrices[name].read(fee) !== undefined)

type FeePrices = Partial<Record<FeePriceName, string>>

export const readFeePrices = (fee: FeeInfoUnit): FeePrices =>
  Object.fromEntries(listFeePrices(fee).map((name) => [name, feePrices[name].read(fee)]))

/** The same fee at other prices. */
export function writeFeePrices({ fee, prices }: { fee: FeeInfoUnit; prices: FeePrices }): FeeInfoUnit {
  const { common, gasEIP1559, gas, feeUTXO, feeCkb, feeAlgo, feeBudget, feeDot } = fee
  const { maxBaseFee = '0', priorityFee = '0', gasPrice = '0', feeRate = '0' } = prices
  const { wholeFee = '0', tip = '0' } = prices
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
    ...(feeBudget && { feeBudget: priceBudget({ common, feeBudget: { ...feeBudget, gasPrice } }) }),
    ...(feeUTXO && { feeUTXO: { ...feeUTXO, feeRate } }),
    ...(feeCkb && { feeCkb: { feeRate } }),
    ...(feeAlgo && { feeAlgo: { baseFee: BigNumber.max(ALGO_TX_MIN_FEE, wholeFee).toFixed() } }),
    ...(feeDot && { feeDot: { extraTipInDot: tip || '0' } }),
  }
}

/** With the budget for another price, a transaction could run out of it, and cost the fee all the same. */
const priceBudget = ({ common, feeBudget }: Required<Pick<FeeInfoUnit, 'common' | 'feeBudget'>>) => ({
  ...feeBudget,
  budget: calculateSuiTotalFee({ feeInfo: { common, feeBudget } }).toFixed(),
})
