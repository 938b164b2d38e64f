/*
 * Shows a fixed list of hints, each an icon beside a translated line, above a single button that
 * calls onContinue and then closes the dialog around it.
 */
import { useIntl } from 'react-intl'
import {
  Button,
  Icon,
  SizableText,
  useDialogInstance,
  XStack,
  YStack,
  type IconName,
} from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

/**
 * The text doubles as the React key of its row, so no text may be listed twice.
 */
const hints: readonly [icon: IconName, text: ETranslations][] = [
  ['LockOutline', ETranslations.vudad_backup_password_protects],
  ['PhoneOutline', ETranslations.vudad_backup_password_other_devices],
  ['Notebook1Outline', ETranslations.vudad_backup_password_lost],
  ['WalletOutline', ETranslations.vudad_backup_password_no_wallets],
]

/** What to know before choosing a backup password. */
export function VudadSetMasterPasswordHintDialog({ onContinue }: { onContinue: () => unknown }) {
  const { formatMessage } = useIntl()
  const dialog = useDialogInstance()
  const goOn = async () => {
    // showPasswordQuestion depends on this order: its onContinue marks the hints as read, and its
    // onClose looks at that mark. Closing first would count as a cancel.
    await onContinue()
    await dialog.close()
  }
  return (
    <YStack gap="$5">
      {hints.map(([icon, text]) => (
        <XStack key={text} gap="$3">
          <Icon name={icon} size="$6" color="$iconSubdued" flexShrink={0} />
          <SizableText flex={1}>{formatMessage({ id: text })}</SizableText>
        </XStack>
      ))}
      <Button variant="primary" size="large" mt="$2" onPress={goOn}>
        {formatMessage({ id: ETranslations.global_continue })}
      </Button>
    </YStack>
  )
}
