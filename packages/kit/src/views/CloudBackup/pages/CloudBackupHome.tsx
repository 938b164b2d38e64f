import { useEffect, useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useCloudBackupPersistAtom } from '@background/states/atoms'
import { Page, Toast } from '@components/index'
import { Section } from '@kit/components/Section/Section'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import { AutomaticBackupsSwitch } from '../legacy/AutomaticBackupsSwitch'
import { BackupDeviceList } from '../legacy/BackupDeviceList'
import { NoBackups } from '../legacy/NoBackups'

const { serviceCloudBackup } = backgroundApiProxy

/** The backups that the app makes by itself, under the app password. */
export default function CloudBackupHome() {
  const { formatMessage } = useIntl()
  const [{ isEnabled, isInProgress }] = useCloudBackupPersistAtom()
  const [backupsMade, setBackupsMade] = useState(0)
  useEffect(() => {
    void serviceCloudBackup.checkCloudBackupStatus()
  }, [])
  const backUp = async () => {
    if (!(await tryWithToast(() => serviceCloudBackup.backupNow(true)))) return
    Toast.success({ title: formatMessage({ id: ETranslations.backup_saved }) })
    setBackupsMade((count) => count + 1)
  }
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.backup_automatic })} />
      <Page.Body py="$2">
        <AutomaticBackupsSwitch onTurnedOn={backUp} />
        <Section title={formatMessage({ id: ETranslations.backup_phones })} titleProps={{ px: '$5' }}>
          <BackupDeviceList key={backupsMade} ListEmptyComponent={<NoBackups />} />
        </Section>
      </Page.Body>
      {isEnabled && (
        <Page.Footer
          onConfirmText={formatMessage({ id: ETranslations.backup_now })}
          confirmButtonProps={{ loading: isInProgress }}
          onConfirm={backUp}
        />
      )}
    </Page>
  )
}
