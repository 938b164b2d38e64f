import { Dialog } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

export function showTxMessageFaq({ isContractTo }: { isContractTo: boolean }): void {
  const { intl } = appLocale
  Dialog.show({
    icon: 'ConsoleOutline',
    title: intl.formatMessage({
      id: isContractTo ? ETranslations.global_hex_data_default : ETranslations.global_hex_data,
    }),
    description: intl.formatMessage({ id: ETranslations.global_hex_data_faq_desc }),
    showCancelButton: false,
    onConfirmText: intl.formatMessage({ id: ETranslations.global_ok }),
  })
}
