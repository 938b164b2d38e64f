import { EFeeType } from '@shared/enums/fee'
import { ETranslations } from '@shared/locale/ETranslations'

const presetLabels = [
  ETranslations.transaction_slow,
  ETranslations.transaction_normal,
  ETranslations.transaction_fast,
] as const

type Params = {
  feeType: EFeeType
  presetIndex?: number
  /** The network offers one preset only. */
  isSinglePreset: boolean
  /** "dapp" for a custom fee that a dapp suggested. */
  feeSource?: string
}

/** The name of a fee choice. */
export function getFeeLabel({ feeType, presetIndex = 1, isSinglePreset, feeSource }: Params): ETranslations {
  if (feeType === EFeeType.Custom) {
    return feeSource === 'dapp'
      ? ETranslations.network_fee_suggested_by_dapp_label
      : ETranslations.content__custom
  }
  return presetLabels[isSinglePreset ? 1 : presetIndex] ?? presetLabels[0]
}
