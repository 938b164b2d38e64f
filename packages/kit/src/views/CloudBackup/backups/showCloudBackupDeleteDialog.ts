/*
 * Asks before a single backup is deleted, deletes it, has the list load again and leaves the page
 * that showed it. A failed deletion keeps both the dialog and the page, so the user can press
 * Delete again.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, Toast, type DialogShowProps } from '@components/index'
import type { AppNavigation } from '@kit/hooks/useAppNavigation'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { refreshBackupList } from './refreshBackupList'

const format = (id: ETranslations) => appLocale.intl.formatMessage({ id })

export function showCloudBackupDeleteDialog({
  recordID,
  navigation,
  ...dialog
}: DialogShowProps & {
  recordID: string
  /** Of the page that shows the backup. */
  navigation: Pick<AppNavigation, 'pop'>
}): void {
  // The caller's props are spread last and win over those set here. An onConfirm among them would
  // replace the deletion itself.
  Dialog.show({
    icon: 'DeleteOutline',
    tone: 'destructive',
    title: format(ETranslations.backup_delete_this_backup),
    description: format(ETranslations.backup_file_permanently_deleted),
    onConfirmText: format(ETranslations.global_delete),
    onConfirm: async ({ preventClose }) => {
      const isDeleted = await tryWithToast(() =>
        backgroundApiProxy.serviceCloudBackupV2.delete({ recordId: recordID }),
      )
      if (!isDeleted) return preventClose()
      // The list is told before the page is left, so what lies beneath doesn't keep showing the
      // deleted backup.
      await refreshBackupList()
      Toast.success({ title: format(ETranslations.backup_backup_deleted) })
      return navigation.pop()
    },
    ...dialog,
  })
}
