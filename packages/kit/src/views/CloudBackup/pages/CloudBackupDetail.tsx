import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { HeaderIconButton, Page, Stack } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { ETranslations } from '@shared/locale/ETranslations'
import type { CloudBackupParamList, ECloudBackupRoutes } from '@shared/routes'
import type { LegacyBackupDetails } from '@shared/types/legacyCloudBackup'
import { BackupListLoading } from '../legacy/BackupListLoading'
import { useDeleteBackupDialog } from '../legacy/useDeleteBackupDialog'
import { useImportBackup } from '../legacy/useImportBackup'
import { BackupFacts } from '../parts/BackupFacts'
import { DriveFailure } from '../parts/DriveFailure'
import { useFromDrive } from '../parts/useFromDrive'

function LoadedBackup({ backup }: { backup: LegacyBackupDetails }) {
  const { formatMessage } = useIntl()
  const { importBackup, isLoading } = useImportBackup(backup)
  return (
    <Stack px="$5" py="$2">
      <BackupFacts time={backup.backupTime} {...backup} />
      <Page.Footer
        onConfirmText={formatMessage({ id: ETranslations.vudad_import_action })}
        confirmButtonProps={{ loading: isLoading }}
        onConfirm={importBackup}
      />
    </Stack>
  )
}

export default function CloudBackupDetail() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<CloudBackupParamList>()
  const { filename } = useAppRoute<CloudBackupParamList, ECloudBackupRoutes.CloudBackupDetail>().params
  const deleteDialog = useDeleteBackupDialog()
  const { answer, reload } = useFromDrive(
    () => backgroundApiProxy.serviceCloudBackup.getBackupDetails(filename),
    [filename],
  )
  const renderContent = () => {
    if (!answer) return <BackupListLoading />
    if ('error' in answer) return <DriveFailure error={answer.error} onRetry={reload} />
    return <LoadedBackup backup={answer.result} />
  }
  return (
    <Page scrollEnabled>
      <Page.Header
        title={formatMessage({ id: ETranslations.settings_backup })}
        headerRight={() => (
          <HeaderIconButton
            icon="DeleteOutline"
            title={formatMessage({ id: ETranslations.global_delete })}
            onPress={() => deleteDialog.show(filename).then(navigation.pop)}
          />
        )}
      />
      <Page.Body>{renderContent()}</Page.Body>
    </Page>
  )
}
