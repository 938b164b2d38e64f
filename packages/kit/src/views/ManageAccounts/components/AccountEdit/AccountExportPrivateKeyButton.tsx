/*
 * Adds one export entry to an account's menu. The export type picks the icon, the label and the
 * test id from a table, and also where a press leads. A recovery phrase is fetched here and passed
 * to the backup reminder page, while for private and public keys only the account and the type go
 * to the export page.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { ActionList } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { navigateToBackupWalletReminderPage } from '@kit/routes/onboarding/navigateToBackupWalletReminderPage'
import { ETranslations } from '@shared/locale/ETranslations'
import { EAccountManagerStacksRoutes, EModalRoutes } from '@shared/routes'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import type { ExportType } from './getExportTypes'

type AccountExportPrivateKeyButtonProps = {
  exportType: ExportType
  accountName: string
  wallet: RefilledWallet
  indexedAccount?: DBIndexedAccount
  account?: DBAccount
  onClose: () => void
}

/**
 * Keyed by export type, so a new type needs a row here. `testID` also ends up in the tracking id:
 * for a public key of an account named Savings, the test id is
 * `popover-export-public-key-Savings`, and the tracking id is `popover-export-public-key`.
 */
const looks = {
  privateKey: { icon: 'KeyOutline', label: ETranslations.global_export_private_key, testID: 'private-key' },
  publicKey: { icon: 'PasswordOutline', label: ETranslations.global_public_key_export, testID: 'public-key' },
  mnemonic: {
    icon: 'Shield2CheckOutline',
    label: ETranslations.global_backup_recovery_phrase,
    testID: 'mnemonic-key',
  },
} as const

/** Leads to a key of the account, or to its own recovery phrase. A wallet that isn't backed up has to be that first. */
export function AccountExportPrivateKeyButton({
  exportType,
  accountName,
  wallet: { id: walletId, backuped },
  indexedAccount,
  account,
  onClose,
}: AccountExportPrivateKeyButtonProps) {
  const intl = useIntl()
  const navigation = useAppNavigation()
  const { serviceAccount } = backgroundApiProxy
  const { icon, label, testID } = looks[exportType]
  // Serves both as the entry's label and as the title of the export page.
  const title = intl.formatMessage({ id: label })

  // Runs inside the toast wrapper, as fetching the phrase or opening the page can fail.
  const showPhrase = () =>
    tryWithToast(async () => {
      const accountId = account?.id ?? ''
      const { mnemonic } = await serviceAccount.getTonImportedAccountMnemonic({ accountId })
      const phrase = { mnemonic, walletId, accountName, isWalletBackedUp: backuped }
      await navigateToBackupWalletReminderPage(phrase)
    })
  const open = async () => {
    // This has to come before either branch, so that no phrase is fetched and no export page
    // opened for a wallet that still needs its backup.
    if (await serviceAccount.checkIsWalletNotBackedUp({ walletId })) return
    if (exportType === 'mnemonic') {
      await showPhrase()
      return
    }
    navigation.pushModal(EModalRoutes.AccountManagerStacks, {
      screen: EAccountManagerStacksRoutes.ExportPrivateKeysPage,
      params: { indexedAccount, account, accountName, title, exportType },
    })
  }
  return (
    <ActionList.Item
      testID={`popover-export-${testID}-${accountName}`}
      // Presses are told to the server, and names are the user's own.
      trackID={`popover-export-${testID}`}
      icon={icon}
      label={title}
      onClose={onClose}
      onPress={open}
    />
  )
}
