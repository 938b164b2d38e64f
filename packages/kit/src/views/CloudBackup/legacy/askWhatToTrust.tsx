import { Checkbox, Dialog } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { LegacyBackupDetails, LegacyBackupPart } from '@shared/types/legacyCloudBackup'

const titles: Record<LegacyBackupPart, ETranslations> = {
  wallets: ETranslations.vudad_import_wallets,
  importedAccounts: ETranslations.wallet_imported_accounts,
  watchingAccounts: ETranslations.wallet_watched_accounts,
  contacts: ETranslations.address_book_title,
  bookmarks: ETranslations.explore_bookmarks,
}

/**
 * What is taken though the passcode doesn't protect it: somebody else may have put their address among the recipients.
 * Answers nothing when the user gives up.
 */
export async function askWhatToTrust(
  parts: LegacyBackupDetails['parts'],
): Promise<LegacyBackupPart[] | undefined> {
  const { formatMessage, formatNumber } = appLocale.intl
  const unprotected = parts.filter(({ isProtected }) => !isProtected)
  if (unprotected.length === 0) return []
  const hasRest = unprotected.length < parts.length
  const readTicked = (values: Record<string, unknown> | undefined) =>
    unprotected.flatMap(({ part }) => (values?.[part] ? part : []))
  return new Promise((resolve) => {
    let answer: LegacyBackupPart[] | undefined
    Dialog.show({
      icon: 'ErrorOutline',
      tone: 'warning',
      title: formatMessage({ id: ETranslations.backup_unprotected }),
      description: [
        formatMessage({ id: ETranslations.backup_unprotected_desc }),
        ...(hasRest ? [formatMessage({ id: ETranslations.backup_unprotected_rest })] : []),
      ].join(' '),
      renderContent: (
        <Dialog.Form formProps={{ defaultValues: {} }}>
          {unprotected.map(({ part, count }) => (
            <Dialog.FormField key={part} name={part}>
              <Checkbox label={`${formatMessage({ id: titles[part] })} (${formatNumber(count)})`} />
            </Dialog.FormField>
          ))}
        </Dialog.Form>
      ),
      onConfirmText: formatMessage({ id: ETranslations.vudad_import_action }),
      confirmButtonProps: {
        disabledOn: ({ getForm }) => !hasRest && readTicked(getForm()?.getValues()).length === 0,
      },
      onConfirm: ({ getForm }) => {
        answer = readTicked(getForm()?.getValues())
      },
      onClose: () => resolve(answer),
    })
  })
}
