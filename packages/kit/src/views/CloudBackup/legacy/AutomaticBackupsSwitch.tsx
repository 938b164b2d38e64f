import { useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useCloudBackupPersistAtom } from '@background/states/atoms'
import { Switch } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { askQuestion } from '@kit/utils/askQuestion'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import { confirmBackup } from '../backups/confirmBackup'
import { BackupNotes, type BackupNote } from '../parts/BackupNotes'
import { useBackupEntryStatus } from './useBackupEntryStatus'

const { serviceCloudBackup } = backgroundApiProxy

const notes: readonly BackupNote[] = [
  ['WalletOutline', ETranslations.backup_note_included_automatic],
  ['LinkOutline', ETranslations.backup_note_left_out],
  ['EyeOutline', ETranslations.backup_note_readable_automatic],
  ['KeyOutline', ETranslations.backup_note_passcode],
  ['ErrorOutline', ETranslations.backup_note_passcode_risk],
]

export function AutomaticBackupsSwitch({ onTurnedOn }: { onTurnedOn: () => Promise<unknown> }) {
  const { formatMessage } = useIntl()
  const [{ isEnabled }] = useCloudBackupPersistAtom()
  const { check } = useBackupEntryStatus()
  const [isChanging, setIsChanging] = useState(false)
  const title = formatMessage({ id: ETranslations.backup_automatic })

  const mayTurnOn = async () => {
    const isUsable = await check().then(
      () => true,
      () => false,
    )
    const isRead =
      isUsable &&
      (await askQuestion({
        title: formatMessage({ id: ETranslations.backup_before }),
        renderContent: <BackupNotes notes={notes} />,
        onConfirmText: formatMessage({ id: ETranslations.global_continue }),
      }))
    if (!isRead) return false
    await confirmBackup()
    return true
  }
  const change = async (isOn: boolean) => {
    setIsChanging(true)
    await tryWithToast(async () => {
      if (isOn && !(await mayTurnOn())) return
      await serviceCloudBackup.setCloudBackupEnabled({ isEnabled: isOn })
      if (isOn) await onTurnedOn()
    })
    setIsChanging(false)
  }
  return (
    <ListItem title={title} subtitle={formatMessage({ id: ETranslations.backup_automatic_desc })}>
      <Switch size="small" aria-label={title} value={isEnabled} disabled={isChanging} onChange={change} />
    </ListItem>
  )
}
