import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { showCloudBackupPasswordDialog } from '../password/showCloudBackupPasswordDialog'

/** Of the phone that made the backup. Answers nothing when the user gives up, and an empty text when they skip it. */
export const askForBackupPasscode = ({ canSkip }: { canSkip: boolean }): Promise<string | undefined> =>
  new Promise((resolve) => {
    const { formatMessage } = appLocale.intl
    const description = formatMessage({ id: ETranslations.backup_other_passcode_desc })
    let answer: string | undefined
    showCloudBackupPasswordDialog({
      title: formatMessage({ id: ETranslations.backup_other_passcode }),
      description,
      ...(canSkip && {
        description: `${description} ${formatMessage({ id: ETranslations.backup_other_passcode_skip })}`,
        onCancelText: formatMessage({ id: ETranslations.wallet_approval_bulk_revoke_skip }),
        onCancel: () => {
          answer = ''
        },
      }),
      onSubmit: (password) => {
        answer = password
      },
      onClose: () => resolve(answer),
    })
  })
