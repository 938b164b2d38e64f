import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { BackupDeviceList } from '../legacy/BackupDeviceList'
import { NoBackups } from '../legacy/NoBackups'

export default function ImportCloudBackup() {
  return (
    <Page scrollEnabled>
      <Page.Header title={useIntl().formatMessage({ id: ETranslations.backup_import_from_google_drive })} />
      <Page.Body py="$2">
        <BackupDeviceList ListEmptyComponent={<NoBackups />} />
      </Page.Body>
    </Page>
  )
}
