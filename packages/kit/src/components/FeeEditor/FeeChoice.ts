import type { EFeeType } from '@shared/enums/fee'

export type FeeChoice = {
  feeType: EFeeType
  /** The preset that is chosen, or that a custom fee began from. */
  presetIndex: number
}
