/*
 * Shows the "backed up" label beside a phrase or key whose id is marked in the migration state,
 * where `useMarkBackedUp` sets the mark.
 */
import { useIntl } from 'react-intl'
import { useV4migrationAtom } from '@background/states/atoms'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { ETranslations } from '@shared/locale/ETranslations'

export function BackupedMarkLabel({ backupId }: { backupId?: string }) {
  const { formatMessage } = useIntl()
  const [{ backedUpMark }] = useV4migrationAtom()
  // Without an id, or before the mark is set, nothing is rendered.
  if (!backupId || !backedUpMark[backupId]) return null
  return (
    <ListItem.Text
      align="right"
      secondary={formatMessage({ id: ETranslations.global_backed_up })}
      secondaryTextProps={{ size: '$bodyLg' }}
    />
  )
}
