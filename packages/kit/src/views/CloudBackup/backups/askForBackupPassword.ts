/*
 * Gets the password for the next backup from a dialog, and says whether it is new and so still has
 * to be set. A known one is verified by the background first; a new one needs its confirmation
 * field filled. The promises settle when the dialog closes, not when it is submitted. A forgotten
 * password, or one that opens only in a shortened form, leads from the first dialog on to the
 * second.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { IncorrectPassword } from '@shared/errors'
import { openWithPassword } from '@shared/helpers/openWithPassword'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { showCloudBackupPasswordDialog } from '../password/showCloudBackupPasswordDialog'

type BackupPassword = { password: string; isNew: boolean }

/** For the next backup. Answers nothing when the user gives up. */
export const askForBackupPassword = ({
  hasPassword,
}: {
  hasPassword: boolean
}): Promise<BackupPassword | undefined> =>
  hasPassword ? askForKnownPassword() : askForNewPassword({ isFirstTimeSetPassword: true })

const askForNewPassword = (options: {
  isFirstTimeSetPassword?: boolean
  description?: string
}): Promise<BackupPassword | undefined> =>
  new Promise((resolve) => {
    // Set on submit and read on close, so a dialog that is cancelled answers undefined.
    let answer: BackupPassword | undefined
    showCloudBackupPasswordDialog({
      ...options,
      showConfirmPasswordField: true,
      onSubmit: (password) => {
        answer = { password, isNew: true }
      },
      onClose: () => resolve(answer),
    })
  })

const askForKnownPassword = (): Promise<BackupPassword | undefined> =>
  new Promise((resolve) => {
    let answer: BackupPassword | undefined
    let isForgotten = false
    // True when only a part of the typed text opened the backup, as when “Мой пароль 2026” is
    // accepted as its two spaces and 2026.
    let isShortened = false
    const dialog = showCloudBackupPasswordDialog({
      showForgotPasswordButton: true,
      onPressForgotPassword: () => {
        // Set before the dialog closes, because onClose reads it to choose what comes next.
        isForgotten = true
        return dialog.close()
      },
      onSubmit: async (password) => {
        // A refusal has to be thrown: this returns nothing from which openWithPassword could tell
        // a wrong text from a right one.
        const open = async (text: string) => {
          const isRight = await backgroundApiProxy.serviceCloudBackupV2.verifyBackupPassword({
            password: text,
          })
          if (!isRight) throw new IncorrectPassword()
        }
        ;({ isShortened } = await openWithPassword({ password, open }))
        answer = { password, isNew: false }
      },
      onClose: () => {
        // Resolving with another promise makes the caller wait for the second dialog and get its
        // answer.
        if (isForgotten) return resolve(askForNewPassword({}))
        if (!isShortened) return resolve(answer)
        // A slip in the other letters got through, and the next backup would open with the slip only.
        const id = ETranslations.backup_password_all_letters
        return resolve(askForNewPassword({ description: appLocale.intl.formatMessage({ id }) }))
      },
    })
  })
