import type { DecimalText } from '@shared/types/decimalText'
import type { SwapPresetToken } from '@shared/types/swapPresetToken'
import type { ShownDecimal } from '@shared/types/shownValues'

/** A token as the swap server describes it. The account's figures come only when it was asked for them. */
export type SwapToken = SwapPresetToken & {
  price?: ShownDecimal
  /** In token units. */
  balanceParsed?: DecimalText
  fiatValue?: ShownDecimal
}
