import { calculateFeeForSend, getLeftBehind, getSpendableAmount } from '@chains/display'
import { EFeeType } from '@shared/enums/fee'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { BtcEncodedTx } from '@shared/types/btcEncodedTx'
import type { EstimateFeeParams } from '@shared/types/estimateFeeParams'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { LeftBehind } from '@shared/types/leftBehind'
import type { SendSelectedFeeInfo } from '@shared/types/sendSelectedFeeInfo'
import type { FeeChoice } from './FeeChoice'

export type TxFeeEstimate = {
  /** From slow to fast. */
  levels: FeeInfoUnit[]
  txSize?: number
  estimateFeeParams?: EstimateFeeParams
  /** Bitcoin family: each fee rate chooses other coins for it. */
  coinTx?: BtcEncodedTx
  /** Where a chain has told it. */
  spendable?: string
  leftBehind?: LeftBehind
}

const totals = [
  'totalNative',
  'totalNativeForDisplay',
  'totalNativeMinForDisplay',
  'totalFiat',
  'totalFiatForDisplay',
  'totalFiatMinForDisplay',
] as const

/** The fee of each transaction, and what all of them cost together. */
export type SelectedFees = {
  feeInfos: SendSelectedFeeInfo[]
  /** What amount and fee are paid with, where that isn't simply the balance. */
  spendable?: string
  /** By a payment of the whole balance. */
  leftBehind?: LeftBehind
} & Record<(typeof totals)[number], string>

/** A custom fee is no more than its prices: what each transaction may use up can have changed since they were typed. */
export function priceLike({ level, customFee }: { level: FeeInfoUnit; customFee: FeeInfoUnit }): FeeInfoUnit {
  const { gas, gasEIP1559 } = customFee
  const { gasLimit = '', gasLimitForDisplay } = level.gasEIP1559 ?? level.gas ?? {}
  return {
    ...customFee,
    ...(gas && { gas: { ...gas, gasLimit, gasLimitForDisplay } }),
    ...(gasEIP1559 && { gasEIP1559: { ...gasEIP1559, gasLimit, gasLimitForDisplay } }),
  }
}

/** Nothing as long as the fee of one transaction is unknown. */
export function selectFees({
  estimates,
  choice: { feeType, presetIndex },
  customFee,
}: {
  estimates: TxFeeEstimate[]
  choice: FeeChoice
  customFee?: FeeInfoUnit
}): SelectedFees | undefined {
  const feeInfos = estimates.flatMap(({ levels, ...size }) => {
    const level = levels[Math.min(presetIndex, levels.length - 1)]
    if (!level) return []
    const isCustom = feeType === EFeeType.Custom && customFee !== undefined
    const feeInfo = isCustom ? priceLike({ level, customFee }) : level
    const nativeTokenPrice = feeInfo.common.nativeTokenPrice ?? 0
    return [{ feeInfo, ...calculateFeeForSend({ feeInfo, ...size, nativeTokenPrice }) }]
  })
  const [first] = feeInfos
  if (!first || feeInfos.length < estimates.length) return undefined
  const add = (name: (typeof totals)[number]) =>
    feeInfos.reduce((sum, fee) => sum.plus(fee[name]), toDecimal(0)).toFixed()
  const { coinTx, spendable, leftBehind } = estimates[0] ?? {}
  const { feeInfo } = first
  return {
    feeInfos,
    spendable: spendable ?? getSpendableAmount({ feeInfo, coinTx }),
    leftBehind: leftBehind ?? getLeftBehind({ feeInfo, coinTx }),
    totalNative: add('totalNative'),
    totalNativeForDisplay: add('totalNativeForDisplay'),
    totalNativeMinForDisplay: add('totalNativeMinForDisplay'),
    totalFiat: add('totalFiat'),
    totalFiatForDisplay: add('totalFiatForDisplay'),
    totalFiatMinForDisplay: add('totalFiatMinForDisplay'),
  }
}
