import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

export function NoBackups() {
  const { formatMessage } = useIntl()
  return (
    <Empty
      flex={1}
      icon="SearchOutline"
      title={formatMessage({ id: ETranslations.backup_no_data })}
      description={formatMessage({
        id: ETranslations.backup_no_available_google_drive_backups_to_import,
      })}
    />
  )
}
