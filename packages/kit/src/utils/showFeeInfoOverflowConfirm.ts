import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { askQuestion } from './askQuestion'

/** Whether the user accepts a fee that is far above the usual. */
export function showFeeInfoOverflowConfirm(): Promise<boolean> {
  const { intl } = appLocale
  return askQuestion({
    icon: 'ErrorOutline',
    tone: 'warning',
    title: intl.formatMessage({ id: ETranslations.fee_very_high_title }),
    description: intl.formatMessage({ id: ETranslations.fee_very_high_desc }),
    onConfirmText: intl.formatMessage({ id: ETranslations.global_continue }),
  })
}
