/*
 * Turns a password question from the background into dialogs and returns a handle that closes the
 * one that is up. A first registration gets two in a row, the hints and then the password form;
 * other questions go straight to the form. The form sends its answer itself, so what is left here
 * is to cancel on closing.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, RichSizeableText, type DialogInstance, type DialogShowProps } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { VudadLoginPasswordDialog, type PasswordQuestion } from './VudadLoginPasswordDialog'
import { VudadSetMasterPasswordHintDialog } from './VudadSetMasterPasswordHintDialog'

const translate = (id: ETranslations) => appLocale.intl.formatMessage({ id })

/**
 * isRegister is looked at first, so a question with both isRegister and isChangeMasterPassword
 * gets the title for a change. With neither isRegister nor isVerifyMasterPassword it greets a
 * returning member and shows their address.
 */
function describe(question: PasswordQuestion): DialogShowProps {
  const { email, isRegister, isChangeMasterPassword, isVerifyMasterPassword } = question
  if (isRegister) {
    return {
      title: translate(
        isChangeMasterPassword
          ? ETranslations.vudad_change_backup_password
          : ETranslations.vudad_set_up_backup_password,
      ),
      dismissOnOverlayPress: false,
    }
  }
  if (isVerifyMasterPassword) return { title: translate(ETranslations.vudad_verify_backup_password) }
  return {
    title: translate(ETranslations.vudad_welcome_back),
    description: (
      <RichSizeableText linkList={{ email: {} }} i18NValues={{ email }}>
        {ETranslations.vudad_manage_kelvra_id}
      </RichSizeableText>
    ),
  }
}

/** Who chooses their first backup password reads before what it is. Closing either dialog cancels the question. */
export function showPasswordQuestion(question: PasswordQuestion): Pick<DialogInstance, 'close'> {
  const { promiseId, isRegister, isChangeMasterPassword } = question
  const cancel = () =>
    backgroundApiProxy.serviceVudad.cancelVudadLogin({
      promiseId,
      dialogType: 'promptVudadLoginPasswordDialog',
    })
  const askForPassword = () =>
    Dialog.show({
      ...describe(question),
      disableDrag: true,
      showFooter: false,
      renderContent: <VudadLoginPasswordDialog data={question} />,
      onClose: cancel,
    })
  if (!isRegister || isChangeMasterPassword) return askForPassword()

  // Tells the two ways apart in which the hints can close: true after Continue, false when they
  // are dismissed.
  let isRead = false
  let open = Dialog.show({
    icon: 'ShieldKeyholeOutline',
    title: translate(ETranslations.vudad_set_up_backup_password),
    disableDrag: true,
    dismissOnOverlayPress: false,
    showFooter: false,
    renderContent: (
      <VudadSetMasterPasswordHintDialog
        onContinue={() => {
          isRead = true
        }}
      />
    ),
    onClose: () => {
      if (!isRead) return cancel()
      // The handle returned below reads `open` when it is called, so from here on it closes the
      // password form.
      open = askForPassword()
      return undefined
    },
  })
  return {
    close: () => {
      // A close from outside may come after Continue but before the hints are gone. Without this,
      // their onClose would open the password form instead of cancelling.
      isRead = false
      return open.close()
    },
  }
}
