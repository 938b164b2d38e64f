import { useMemo } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, Toast } from '@components/index'
import { KelvraLocalError } from '@shared/errors'
import { getErrorText } from '@shared/errors/getErrorText'
import { ETranslations } from '@shared/locale/ETranslations'

const { serviceCloudBackup } = backgroundApiProxy

/** `check` rejects when the drive can't be used. The user knows why by then. */
export function useBackupEntryStatus() {
  const { formatMessage } = useIntl()
  return useMemo(() => {
    const check = async (): Promise<void> => {
      if (!(await serviceCloudBackup.getCloudAvailable())) {
        Dialog.confirm({
          icon: 'InfoCircleOutline',
          title: formatMessage({ id: ETranslations.settings_google_drive_backup }),
          description: formatMessage({ id: ETranslations.backup_enable_feature_download_google_drive }),
          onConfirmText: formatMessage({ id: ETranslations.global_got_it }),
        })
        throw new KelvraLocalError('cloud service is not available')
      }
      try {
        await serviceCloudBackup.loginIfNeeded(true)
      } catch (error) {
        const reason = getErrorText(error)
        if (!reason.endsWith('Sign in action cancelled')) {
          Toast.error({ title: formatMessage({ id: ETranslations.backup_sign_in_failed }, { reason }) })
        }
        throw error
      }
    }
    return { check }
  }, [formatMessage])
}
