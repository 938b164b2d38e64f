/*
 * Opens a destructive dialog whose footer copies the key it was given once the user confirms. The
 * caller's title and description go to the dialog itself, and the rest becomes props of the
 * content. Those props keep the raw key for as long as the dialog is open, so the content also
 * sees to closing it.
 */
import { Dialog, useClipboard, useDialogInstance, type DialogShowProps } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { AcknowledgedFooter } from '@kit/components/AcknowledgedFooter/AcknowledgedFooter'
import { useCloseDialogWhenLeft } from '@kit/hooks/useCloseDialogWhenLeft'
import { useForgetAtLock } from '@kit/hooks/useForgetAtLock'

type CopyPrivateKeysDialogProps = { defaultValue: boolean; rawKeyContent: string; showCheckBox: boolean }

const format = (id: ETranslations) => appLocale.intl.formatMessage({ id })

function CopyPrivateKeysDialog({ defaultValue, rawKeyContent, showCheckBox }: CopyPrivateKeysDialogProps) {
  const { copyText } = useClipboard()
  // The hook finds the dialog that surrounds this component, so the closing has to be set up in
  // the content and not in the function that opens it.
  const dialog = useDialogInstance()
  // It holds the key.
  useForgetAtLock(() => void dialog.close())
  useCloseDialogWhenLeft()
  // Without showCheckBox the footer gets no label, but the key is still copied only through
  // onConfirm.
  return (
    <AcknowledgedFooter
      testID="private-key-copy-check"
      label={showCheckBox ? format(ETranslations.global_private_key_copy_check) : undefined}
      defaultChecked={defaultValue}
      tone="destructive"
      onConfirmText={format(ETranslations.global_copy)}
      confirmButtonProps={{ testID: 'private-key-copy-confirm' }}
      onConfirm={() => copyText(rawKeyContent)}
    />
  )
}

/**
 * Callers say defaultChecked, which is handed on to the content as defaultValue.
 */
type CopyWarning = Pick<DialogShowProps, 'title' | 'description'> &
  Omit<CopyPrivateKeysDialogProps, 'defaultValue'> & { defaultChecked: boolean }

/** Warns before a private key gets where other apps can read it. */
export const showCopyPrivateKeysDialog = ({ title, description, defaultChecked, ...content }: CopyWarning) =>
  Dialog.show({
    icon: 'ErrorOutline',
    tone: 'destructive',
    title,
    description,
    renderContent: <CopyPrivateKeysDialog {...content} defaultValue={defaultChecked} />,
  })
