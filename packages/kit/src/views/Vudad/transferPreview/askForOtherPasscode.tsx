/*
 * Asks for a passcode in a dialog, and resolves with its encoded form once it has proved able to
 * decrypt the received credentials. The promise is settled only in onClose; onConfirm merely
 * stores the result beforehand. Closing the dialog by any other way therefore yields undefined,
 * which importSelected takes as the wish to stop.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog } from '@components/index'
import { PasswordInput } from '@kit/components/Password/PasswordInput'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SelectedTransferData } from '@shared/types/selectedTransferData'

type Texts = { title: ETranslations; description: ETranslations }

const ofOtherPhone = {
  title: ETranslations.vudad_import_other_passcode,
  description: ETranslations.vudad_import_other_passcode_desc,
}

/** The one under which the wallets' secrets lie. Answers nothing when the user gives up. */
export function askForOtherPasscode(
  { wallets, importedAccounts }: SelectedTransferData,
  { title, description }: Texts = ofOtherPhone,
): Promise<string | undefined> {
  // This is a plain function outside any component, so useIntl is not available here.
  const { formatMessage } = appLocale.intl
  const { servicePassword, serviceVudadTransfer } = backgroundApiProxy
  return new Promise((resolve) => {
    let passcode: string | undefined
    Dialog.show({
      title: formatMessage({ id: title }),
      description: formatMessage({ id: description }),
      renderContent: (
        <Dialog.Form formProps={{ defaultValues: { passcode: '' } }}>
          <Dialog.FormField name="passcode" rules={{ required: true }}>
            <PasswordInput autoFocus aria-label={formatMessage({ id: title })} />
          </Dialog.FormField>
        </Dialog.Form>
      ),
      onConfirmText: formatMessage({ id: ETranslations.global_continue }),
      onConfirm: async ({ getForm, preventClose }) => {
        const form = getForm()
        const password = await servicePassword.encodeSensitiveText({
          text: String(form?.getValues('passcode')),
        })
        // The first wallet and the first imported account stand for all the others. Where a list
        // is empty, its credential is undefined.
        const isRight = await serviceVudadTransfer.verifyCredentialCanBeDecrypted({
          walletCredential: wallets[0]?.credential,
          importedAccountCredential: importedAccounts[0]?.credential,
          password,
        })
        // Returning without preventClose lets the dialog close, and onClose then hands over the
        // stored value.
        if (isRight) {
          passcode = password
          return
        }
        // The dialog stays open for another try, and passcode is still undefined should the user
        // give up now.
        const message = formatMessage({ id: ETranslations.auth_error_passcode_incorrect })
        form?.setError('passcode', { message })
        preventClose()
      },
      onClose: () => resolve(passcode),
    })
  })
}
