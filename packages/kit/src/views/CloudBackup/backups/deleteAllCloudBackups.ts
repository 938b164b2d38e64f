/*
 * Deletes the listed backups after a question, one after another. The list is read before the
 * dialog opens, so a backup made later isn't touched. One refusal doesn't stop the others; it is
 * counted for the message at the end. Closing the dialog ends the loop and also suppresses that
 * message.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, Toast } from '@components/index'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { refreshBackupList } from './refreshBackupList'

const { serviceCloudBackupV2 } = backgroundApiProxy

/** Answers how many couldn't be deleted. */
async function deleteEach(recordIds: readonly string[], isWanted: () => boolean): Promise<number> {
  // Counts refusals only, not records left untried after a cancel. With three records of which the
  // first is refused, all three are tried and the answer is 1.
  let left = 0
  for (const recordId of recordIds) {
    // Asked before each record: a deletion under way is finished, but the next isn't begun.
    if (!isWanted()) break
    try {
      await serviceCloudBackupV2.deleteSilently({ recordId, skipManifestUpdate: false })
    } catch {
      left += 1
    }
  }
  return left
}

export async function deleteAllCloudBackups(): Promise<void> {
  const { formatMessage } = appLocale.intl
  const { items } = await serviceCloudBackupV2.getAllBackups()
  if (items.length === 0) {
    Toast.success({ title: formatMessage({ id: ETranslations.backup_none_to_delete }) })
    return
  }
  const title = formatMessage({ id: ETranslations.backup_automatic })
  Dialog.show({
    icon: 'DeleteOutline',
    tone: 'destructive',
    title: formatMessage({ id: ETranslations.backup_delete_all_question }),
    description: [
      formatMessage({ id: ETranslations.backup_delete_all_desc }),
      formatMessage({ id: ETranslations.backup_automatic_stay }, { title }),
    ].join(' '),
    onConfirmText: formatMessage({ id: ETranslations.global_delete }),
    onConfirm: async ({ preventClose, isExist }) => {
      // Nothing is deleted until this has gone through. If it fails, the dialog stays open for
      // another try.
      if (!(await tryWithToast(() => serviceCloudBackupV2.confirmDeletion()))) return preventClose()
      const recordIds = items.map(({ recordID }) => recordID)
      const count = await deleteEach(recordIds, isExist)
      // Comes before the check below, because a run that was cancelled may have deleted some
      // records already.
      await refreshBackupList()
      // Who has cancelled meanwhile sees what is left.
      if (!isExist()) return undefined
      if (count > 0) {
        Toast.error({ title: formatMessage({ id: ETranslations.backup_some_not_deleted }, { count }) })
      } else Toast.success({ title: formatMessage({ id: ETranslations.backup_all_deleted }) })
      return undefined
    },
  })
}
