import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { showCloudBackupPasswordDialog } from '../password/showCloudBackupPasswordDialog'

/** Of the phone that made the backup. Answers nothing when the user gives up. */
export const askForBackupPasscode = (): Promise<string | undefined> =>
  new Promise((resolve) => {
    let answer: string | undefined
    showCloudBackupPasswordDialog({
      title: appLocale.intl.formatMessage({ id: ETranslations.backup_other_passcode }),
      description: appLocale.intl.formatMessage({ id: ETranslations.backup_other_passcode_desc }),
      onSubmit: (password) => {
        answer = password
      },
      onClose: () => resolve(answer),
    })
  })
