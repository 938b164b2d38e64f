/*
 * Opens dialogs that explain the nonce and the hex data. These are plain functions and not hooks,
 * so they take their texts from appLocale, and do so at the call, in the language that is set by
 * then.
 */
import { Dialog, type IconName } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

const explain = (icon: IconName, title: ETranslations, description: ETranslations) =>
  Dialog.confirm({
    icon,
    title: appLocale.intl.formatMessage({ id: title }),
    description: appLocale.intl.formatMessage({ id: description }),
    onConfirmText: appLocale.intl.formatMessage({ id: ETranslations.global_ok }),
  })

export const showNonceFaq = () =>
  explain('LabOutline', ETranslations.global_nonce, ETranslations.global_nonce_faq_desc)

export const showHexDataFaq = () =>
  explain('ConsoleOutline', ETranslations.global_hex_data_default, ETranslations.global_hex_data_faq_desc)
