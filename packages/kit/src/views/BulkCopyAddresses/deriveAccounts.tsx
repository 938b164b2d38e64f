/*
 * Runs a batch derivation for both ways of exporting, behind a dialog that shows the progress, and
 * groups the resulting accounts by address type. The caller decides through batch what is derived;
 * the grouped shape is the one that the export page takes.
 */
import type { BatchCreateAccounts } from '@background/services/account/batch/startBatchCreateAccountsFlow'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { runBatchWithDialog } from '@kit/components/BatchCreateAccount/runBatchWithDialog'
import type { AppNavigation } from '@kit/hooks/useAppNavigation'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { WalletAccountsByDeriveType } from '@shared/types/walletAccountsByDeriveType'
import { BulkCopyAddressesProcessingInfo } from './BulkCopyAddressesProcessingInfo'

/** Stores nothing. The answer is missing when the user has stopped it. */
export function deriveAccounts({
  navigation,
  addressCount,
  batch,
}: {
  navigation: Pick<AppNavigation, 'pop'>
  addressCount: number
  batch: BatchCreateAccounts
}): Promise<WalletAccountsByDeriveType | undefined> {
  const { serviceBatchCreateAccount, serviceNetwork } = backgroundApiProxy
  const { networkId } = batch.params
  return runBatchWithDialog({
    navigation,
    title: appLocale.intl.formatMessage({ id: ETranslations.wallet_copy_addresses }),
    closeAfterDone: true,
    closeAfterError: true,
    // The running number comes from the batch, the total from the caller, who has to count one
    // address for each pair of index and address type.
    renderProgressContent: ({ progressCurrent }) => (
      <BulkCopyAddressesProcessingInfo progressCurrent={progressCurrent} progressTotal={addressCount} />
    ),
    run: async () => {
      const { accountsForCreate } = await serviceBatchCreateAccount.startBatchCreateAccountsFlow(batch)
      const derived: WalletAccountsByDeriveType = {}
      // Looked up one after the other, so within a type the accounts keep the order of the batch.
      for (const account of accountsForCreate) {
        const { id: accountId, template } = account
        const way = await serviceNetwork.getDeriveTypeByTemplate({ accountId, networkId, template })
        // The list is created with a type's first account, so a type without accounts has no key.
        derived[way.deriveType] ??= []
        derived[way.deriveType]?.push({ ...way, account })
      }
      return derived
    },
  })
}
