import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Page } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { formatDate } from '@shared/helpers/formatDate'
import { newestFirst } from '@shared/helpers/readPastTime'
import { ETranslations } from '@shared/locale/ETranslations'
import { ECloudBackupRoutes, type CloudBackupParamList } from '@shared/routes'
import { BackupListLoading } from '../legacy/BackupListLoading'
import { NoBackups } from '../legacy/NoBackups'
import { DriveFailure } from '../parts/DriveFailure'
import { useFromDrive } from '../parts/useFromDrive'

/** The backups of one phone, the newest first. */
export default function CloudBackupList() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<CloudBackupParamList>()
  const { osName, deviceName } = useAppRoute<CloudBackupParamList, ECloudBackupRoutes.CloudBackupList>()
    .params.deviceInfo
  const { answer, reload } = useFromDrive(
    async () => {
      const entries = await backgroundApiProxy.serviceCloudBackup.getMetaDataFromCloud()
      return entries
        .filter(({ deviceInfo }) => deviceInfo.osName === osName && deviceInfo.deviceName === deviceName)
        .toSorted(newestFirst(({ backupTime }) => backupTime))
    },
    [osName, deviceName],
    { revalidateOnFocus: true },
  )

  const renderContent = () => {
    if (!answer) return <BackupListLoading />
    if ('error' in answer) return <DriveFailure error={answer.error} onRetry={reload} />
    if (answer.result.length === 0) return <NoBackups />
    return answer.result.map(({ filename, backupTime, isManualBackup, walletCount, accountCount }) => (
      <ListItem
        key={filename}
        title={formatDate(backupTime, { hideSeconds: true })}
        subtitle={[
          formatMessage({ id: isManualBackup ? ETranslations.backup_by_hand : ETranslations.global_auto }),
          formatMessage({ id: ETranslations.global_count_wallets }, { count: walletCount }),
          formatMessage({ id: ETranslations.global_count_accounts }, { count: accountCount }),
        ].join(', ')}
        drillIn
        onPress={() => navigation.push(ECloudBackupRoutes.CloudBackupDetail, { filename })}
      />
    ))
  }
  return (
    <Page scrollEnabled>
      <Page.Header title={deviceName} />
      <Page.Body py="$2">{renderContent()}</Page.Body>
    </Page>
  )
}
