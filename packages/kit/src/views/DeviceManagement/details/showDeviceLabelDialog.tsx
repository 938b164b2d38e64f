/*
 * Opens a dialog with one text field and hands the trimmed text to the caller's `onRename`, which
 * has to do the renaming itself. The texts come from `appLocale` and not from a hook, so it can be
 * called outside of rendering.
 */
import { Dialog, Input } from '@components/index'
import { MAX_LENGTH_HW_LABEL_NAME } from '@shared/constants/nameLengths'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

/** Asks how the device should be called. */
export function showDeviceLabelDialog({
  label,
  onRename,
}: {
  label: string
  onRename: (label: string) => void
}) {
  const { formatMessage } = appLocale.intl
  Dialog.show({
    title: formatMessage({ id: ETranslations.device_rename }),
    renderContent: (
      <Dialog.Form formProps={{ defaultValues: { label } }}>
        <Dialog.FormField
          name="label"
          label={formatMessage({ id: ETranslations.device_name })}
          rules={{ validate: (value) => String(value).trim() !== '' }}
        >
          <Input size="large" autoFocus selectTextOnFocus maxLength={MAX_LENGTH_HW_LABEL_NAME} />
        </Dialog.FormField>
      </Dialog.Form>
    ),
    onConfirm: ({ getForm }) => {
      // Trimmed before it is compared: for the label 'Desk', typing ' Desk ' causes no rename.
      const typed = String(getForm()?.getValues('label')).trim()
      if (typed !== label) onRename(typed)
    },
  })
}
