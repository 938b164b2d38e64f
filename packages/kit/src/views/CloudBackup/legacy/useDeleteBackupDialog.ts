import { useMemo } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, Toast } from '@components/index'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'

/** `show` resolves once the backup is deleted, and never if the user leaves it. */
export function useDeleteBackupDialog() {
  const { formatMessage } = useIntl()
  return useMemo(() => {
    const show = (filename: string): Promise<void> =>
      new Promise((resolve) => {
        Dialog.show({
          icon: 'DeleteOutline',
          tone: 'destructive',
          title: formatMessage({ id: ETranslations.backup_delete_this_backup }),
          description: formatMessage({ id: ETranslations.backup_file_permanently_deleted_android }),
          onConfirmText: formatMessage({ id: ETranslations.global_delete }),
          onConfirm: async ({ preventClose }) => {
            const { serviceCloudBackup } = backgroundApiProxy
            if (!(await tryWithToast(() => serviceCloudBackup.removeBackup(filename)))) return preventClose()
            resolve()
            return Toast.message({ title: formatMessage({ id: ETranslations.backup_backup_deleted }) })
          },
        })
      })
    return { show }
  }, [formatMessage])
}
