/*
 * Changes the PIN of a backup card in two rounds of runCardStep. The first reads the card with the
 * old PIN and keeps its cardInfo; the second sends the old and the new PIN along with that
 * cardInfo. Both rounds share the variable pin, which askPin replaces when another try needs a
 * different one.
 */
import { Dialog, Toast } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { askCardPin } from './askCardPin'
import { CardErrors } from './CardErrors'
import { checkNFCEnabledPermission } from './checkNFCEnabledPermission'
import { LyskaCardNfc } from './LyskaCardNfc'
import { runCardStep } from './runCardStep'

const format = (id: ETranslations) => appLocale.intl.formatMessage({ id })

/** Takes the card to the phone twice: the first time proves the old PIN, before a new one is chosen. */
export async function changeCardPin(): Promise<void> {
  await checkNFCEnabledPermission()
  let pin = await askCardPin()
  const askPin = async () => {
    pin = await askCardPin()
  }
  const { error, cardInfo: lastCardInfo } = await runCardStep({
    work: (tap) => LyskaCardNfc.getMnemonicWithPin({ ...tap, pin }),
    askPin,
    // A card without a backup is returned with its error instead of going to askAfterCardError, so
    // the error handled below can only be this one.
    isExpected: (code) => code === CardErrors.NotInitializedError,
  })
  if (error) {
    Dialog.confirm({
      icon: 'InfoCircleOutline',
      title: format(ETranslations.lyska_new_card),
      description: format(ETranslations.lyska_new_card_desc),
      onConfirmText: format(ETranslations.global_got_it),
    })
    return
  }
  Toast.success({ title: format(ETranslations.lyska_pin_verified) })
  const newPin = await askCardPin({ isNew: true })
  await runCardStep({
    // A card whose serial number differs from lastCardInfo is refused with DeviceMismatch before
    // any PIN is sent to it.
    work: (tap) => LyskaCardNfc.changePin({ ...tap, pin, newPin, lastCardInfo }),
    askPin,
  })
  Dialog.confirm({
    icon: 'CheckRadioOutline',
    tone: 'success',
    title: format(ETranslations.lyska_pin_changed),
    description: format(ETranslations.lyska_pin_changed_desc),
    onConfirmText: format(ETranslations.global_got_it),
  })
}
