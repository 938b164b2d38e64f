/*
 * Asks for the NFC state before a card flow goes on, and turns a problem into a dialog plus a
 * thrown CardFailure.
 */
import { Dialog } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { CardErrors } from './CardErrors'
import { CardFailure } from './CardFailure'
import { LyskaCardNfc } from './LyskaCardNfc'

const format = (id: ETranslations) => appLocale.intl.formatMessage({ id })

/** Fails where the phone can't reach a card now, after telling the user what to do. */
export async function checkNFCEnabledPermission(): Promise<void> {
  const { error } = await LyskaCardNfc.checkNFCPermission()
  if (!error) return
  if (error.code === CardErrors.NotExistsNFC) {
    Dialog.confirm({
      icon: 'ErrorOutline',
      tone: 'destructive',
      title: format(ETranslations.settings_unable_to_connect),
      description: format(ETranslations.settings_nfc_not_supported),
      onConfirmText: format(ETranslations.global_i_got_it),
    })
  } else {
    // NFC that is off and NFC that isn't permitted both end here.
    Dialog.show({
      title: format(ETranslations.settings_turn_on_nfc),
      description: format(ETranslations.settings_go_to_settings_page_now),
      onConfirm: () => LyskaCardNfc.intoSetting(),
    })
  }
  // Thrown without waiting for the dialog's answer, so the flow is over even if the user goes to
  // the settings. runCardFlow catches it and answers false.
  throw new CardFailure(error.code)
}
