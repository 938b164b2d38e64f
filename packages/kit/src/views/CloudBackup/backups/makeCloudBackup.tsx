/*
 * Leads from the press of a button to a finished backup: availability, content, notes, password,
 * passcode, then the upload. A user who gives up ends the run quietly through a false or undefined
 * answer, while errors travel to the single tryWithToast around it all. The content is gathered
 * before the notes, so somebody with nothing to save isn't asked for a password. Only the last
 * stretch runs with the exit prevented.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, Toast } from '@components/index'
import { withPromptPasswordVerify } from '@kit/provider/lock/withPromptPasswordVerify'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { simplifyPassword } from '@shared/helpers/openWithPassword'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { BackupNotes, type BackupNote } from '../parts/BackupNotes'
import { askForBackupPassword } from './askForBackupPassword'
import { checkCloudBackupAvailable } from './checkCloudBackupAvailable'
import { confirmBackup } from './confirmBackup'
import { refreshBackupList } from './refreshBackupList'
import { withExitPrevented } from './withExitPrevented'

const { serviceCloudBackupV2, serviceVudadTransfer } = backgroundApiProxy

const format = (id: ETranslations) => appLocale.intl.formatMessage({ id })

const notes: readonly BackupNote[] = [
  ['WalletOutline', ETranslations.backup_note_included],
  ['LinkOutline', ETranslations.backup_note_left_out],
  ['EyeOutline', ETranslations.backup_note_readable],
  ['KeyOutline', ETranslations.backup_note_password],
]

/**
 * Answers whether there is a backup password, or nothing when the user gives up. The dialog waits for the drive: were it
 * gone, a user of a slow one would begin anew.
 */
const showNotes = (): Promise<boolean | undefined> =>
  new Promise((resolve) => {
    // Has three states: true or false is the drive's answer, and undefined means that there was
    // none, which the caller takes for giving up.
    let hasPassword: boolean | undefined
    Dialog.show({
      title: format(ETranslations.backup_before),
      renderContent: <BackupNotes notes={notes} />,
      onConfirmText: format(ETranslations.global_continue),
      onConfirm: async ({ preventClose }) => {
        const ask = async () => {
          hasPassword = await serviceCloudBackupV2.hasBackupPassword()
        }
        // A failed request leaves hasPassword undefined and the dialog open, so Continue can be
        // pressed again.
        if (!(await tryWithToast(ask))) preventClose()
      },
      onClose: () => resolve(hasPassword),
    })
  })

/** From the first question to the file on the user's drive. */
async function backUp(): Promise<void> {
  if (!(await checkCloudBackupAvailable())) return
  const data = await serviceVudadTransfer.buildTransferData({ isForCloudBackup: true })
  if (data.isEmptyData) {
    Toast.message({ title: format(ETranslations.backup_no_content_available_for_backup) })
    return
  }
  const hasPassword = await showNotes()
  // Compared with undefined, since false is a real answer here: it leads to the choice of a first
  // password.
  const chosen = hasPassword === undefined ? undefined : await askForBackupPassword({ hasPassword })
  if (!chosen) return

  const { isNew } = chosen
  // The same simplified text goes to setBackupPassword and to backup, so the password that is set
  // and the one the file is made with agree.
  const password = simplifyPassword(chosen.password)
  const run = async () => {
    // Comes before the loading dialog, which would otherwise cover or hide behind the passcode
    // question. Data that is for watching only needs no passcode.
    if (!data.isWatchingOnly) await confirmBackup()
    const dialog = Dialog.loading({ title: format(ETranslations.backup_saving) })
    try {
      // A new password is set first; if that fails, backup isn't called.
      if (isNew) await serviceCloudBackupV2.setBackupPassword({ password })
      await serviceCloudBackupV2.backup({ password, data })
    } finally {
      // Runs after a failure too, or the loading dialog would stay on the screen.
      await dialog.close()
      await refreshBackupList()
    }
  }
  await withPromptPasswordVerify({ run: () => withExitPrevented(run) })
  Toast.success({ title: format(ETranslations.backup_saved) })
}

export const makeCloudBackup = () => tryWithToast(backUp)
