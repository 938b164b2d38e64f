import type { SwapPresetToken } from '@shared/types/swapPresetToken'

/** A token as the swap server describes it. The account's figures come only when it was asked for them. */
export type SwapToken = SwapPresetToken & {
  price?: string
  /** In token units. */
  balanceParsed?: string
  fiatValue?: string
}
