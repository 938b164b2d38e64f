import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'

/** What a transaction may cost, in fee units. */
export type FeeRange = {
  max: string
  /** The lowest or expected total. */
  min: string
  maxForDisplay: string
  minForDisplay: string
  /** The amounts hold the common base fee already. */
  withoutBaseFee?: boolean
  /** Before a discount. */
  original?: string
}

type Totals = {
  total: string
  totalMin: string
  totalNative: string
  totalNativeMin: string
  totalFiat: string
  totalFiatMin: string
  originalTotalNative?: string
  originalTotalFiat?: string
}

type TotalsForDisplay = {
  totalNativeForDisplay: string
  totalNativeMinForDisplay: string
  totalFiatForDisplay: string
  totalFiatMinForDisplay: string
  feeRange: FeeRange
}

/** The totals of a fee: in fee units, in coins ("native") and in the user's currency ("fiat"). */
export type FeeTotals = Totals & TotalsForDisplay

/** A chosen fee with its totals. Where a total is shown or stored, the one for display wins. */
export type SendSelectedFeeInfo = {
  feeInfo: FeeInfoUnit
  /** The least that it came to, in coins, since its page has told it. */
  lowestShown?: string
} & Totals &
  Partial<TotalsForDisplay>
