import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { IncorrectPassword } from '@shared/errors'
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
}): Promise<BackupPassword | undefined> =>
  new Promise((resolve) => {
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
    const dialog = showCloudBackupPasswordDialog({
      showForgotPasswordButton: true,
      onPressForgotPassword: () => {
        isForgotten = true
        return dialog.close()
      },
      onSubmit: async (password) => {
        const isRight = await backgroundApiProxy.serviceCloudBackupV2.verifyBackupPassword({ password })
        if (!isRight) throw new IncorrectPassword()
        answer = { password, isNew: false }
      },
      onClose: () => resolve(isForgotten ? askForNewPassword({}) : answer),
    })
  })
