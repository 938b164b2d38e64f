/*
 * Lists cloud backups, one row each, and hands the whole item to onOpen when its row is pressed.
 * It loads nothing and sorts nothing: the rows stand in the order in which the caller passes them.
 * An empty list is replaced by a text that says so.
 */
import { useIntl } from 'react-intl'
import { Empty, YStack } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { formatDate } from '@shared/helpers/formatDate'
import { ETranslations } from '@shared/locale/ETranslations'
import type { CloudBackupManifestItem } from '@shared/types/cloudBackup'

function CloudBackupListEmptyView() {
  const { formatMessage } = useIntl()
  // Translated first, since the description below takes this name in as a value.
  const title = formatMessage({ id: ETranslations.backup_automatic })
  return (
    <Empty
      flex={1}
      icon="CloudOutline"
      title={formatMessage({ id: ETranslations.no_backups_found })}
      description={formatMessage({ id: ETranslations.no_backup_found_google_desc }, { title })}
    />
  )
}

type BackupListProps = {
  items: readonly CloudBackupManifestItem[]
  onOpen: (item: CloudBackupManifestItem) => unknown
}

export function BackupList({ items, onOpen }: BackupListProps) {
  const { formatMessage } = useIntl()
  // Empty means that there are no backups, so a list that is still loading mustn't be passed as an
  // empty array.
  if (items.length === 0) return <CloudBackupListEmptyView />
  // An item without a dataTime, or with 0, is titled as invalid and can still be opened. The
  // recordID is the key of its row and must differ between items.
  return (
    <YStack>
      {items.map((item) => (
        <ListItem
          key={item.recordID}
          mx={-12}
          title={
            item.dataTime
              ? formatDate(item.dataTime, { hideSeconds: true })
              : formatMessage({ id: ETranslations.backup_invalid })
          }
          subtitle={[
            formatMessage({ id: ETranslations.global_count_wallets }, { count: item.totalWalletsCount }),
            formatMessage({ id: ETranslations.global_count_accounts }, { count: item.totalAccountsCount }),
          ].join(', ')}
          drillIn
          onPress={() => onOpen(item)}
        />
      ))}
    </YStack>
  )
}
