/*
 * Opens a form with the present name filled in and hands the trimmed result to the caller's rename
 * function. The dialog knows nothing of what is being renamed.
 */
import { Dialog } from '@components/index'
import {
  RenameInputWithNameSelector,
  type NameHistoryInfo,
} from '@kit/components/RenameInputWithNameSelector/RenameInputWithNameSelector'
import { MAX_LENGTH_ACCOUNT_NAME } from '@shared/constants/nameLengths'
import { getErrorText } from '@shared/errors/getErrorText'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

type Renaming = {
  name: string
  nameHistoryInfo: NameHistoryInfo
  /**
   * Its result is ignored. To refuse a name it must reject, since that is what keeps the dialog
   * open.
   */
  rename: (name: string) => Promise<unknown>
}

/** Asks for a new name. What is wrong with it stands beneath the field. */
export const showRenameDialog = ({ name, nameHistoryInfo, rename }: Renaming) =>
  Dialog.show({
    title: appLocale.intl.formatMessage({ id: ETranslations.wallet_rename }),
    renderContent: (
      <Dialog.Form formProps={{ defaultValues: { name } }}>
        <Dialog.FormField
          name="name"
          label={appLocale.intl.formatMessage({ id: ETranslations.wallet_name })}
          rules={{ validate: (value) => String(value).trim() !== '' }}
        >
          <RenameInputWithNameSelector
            autoFocus
            selectTextOnFocus
            disabledMaxLengthLabel
            maxLength={MAX_LENGTH_ACCOUNT_NAME}
            nameHistoryInfo={nameHistoryInfo}
          />
        </Dialog.FormField>
      </Dialog.Form>
    ),
    // The rename is awaited, so a refusal is known before the dialog closes. On failure
    // preventClose keeps the dialog and what was typed, so the user can correct it.
    onConfirm: async ({ getForm, preventClose }) => {
      const form = getForm()
      try {
        // Trimmed just as the validation does: ' Main ' is stored as 'Main', and a name of spaces
        // alone counts as empty.
        await rename(String(form?.getValues('name')).trim())
      } catch (error) {
        form?.setError('name', { message: getErrorText(error) })
        preventClose()
      }
    },
  })
