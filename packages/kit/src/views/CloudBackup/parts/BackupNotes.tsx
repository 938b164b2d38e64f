import { useIntl } from 'react-intl'
import { Icon, SizableText, XStack, YStack, type IconName } from '@components/index'
import type { ETranslations } from '@shared/locale/ETranslations'

export type BackupNote = readonly [icon: IconName, text: ETranslations]

/** What to know before wallets go to a drive. */
export function BackupNotes({ notes }: { notes: readonly BackupNote[] }) {
  const { formatMessage } = useIntl()
  return (
    <YStack gap="$5">
      {notes.map(([icon, text]) => (
        <XStack key={text} gap="$3">
          <Icon name={icon} size="$6" color="$iconSubdued" flexShrink={0} />
          <SizableText flex={1}>{formatMessage({ id: text })}</SizableText>
        </XStack>
      ))}
    </YStack>
  )
}
