import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { FeeDoubt } from '@shared/types/feeDoubt'
import { askQuestion } from './askQuestion'

const texts: Record<FeeDoubt, { title: ETranslations; description: ETranslations }> = {
  high: { title: ETranslations.fee_very_high_title, description: ETranslations.fee_very_high_desc },
  unchecked: { title: ETranslations.fee_unchecked_title, description: ETranslations.fee_unchecked_desc },
}

/** Whether the user accepts a fee that is far above the usual, or that nobody could compare with it. */
export function showFeeInfoOverflowConfirm(doubt: FeeDoubt, isWanted?: () => boolean): Promise<boolean> {
  const { intl } = appLocale
  return askQuestion({
    isWanted,
    icon: 'ErrorOutline',
    tone: 'warning',
    title: intl.formatMessage({ id: texts[doubt].title }),
    description: intl.formatMessage({ id: texts[doubt].description }),
    onConfirmText: intl.formatMessage({ id: ETranslations.global_continue }),
  })
}
