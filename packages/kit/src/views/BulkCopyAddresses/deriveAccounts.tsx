import type { BatchCreateAccounts } from '@background/services/account/batch/startBatchCreateAccountsFlow'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { showBatchCreateAccountProcessingDialog } from '@kit/components/BatchCreateAccount/showBatchCreateAccountProcessingDialog'
import type { AppNavigation } from '@kit/hooks/useAppNavigation'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { wait } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { WalletAccountsByDeriveType } from '@shared/types/walletAccountsByDeriveType'
import { BulkCopyAddressesProcessingInfo } from './BulkCopyAddressesProcessingInfo'

/** The dialog has opened by then, and hears of the first account. */
const openingMs = 600

/** Stores nothing. The answer is missing when the user has stopped it. */
export async function deriveAccounts({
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
  let isCancelled = false
  showBatchCreateAccountProcessingDialog({
    navigation,
    title: appLocale.intl.formatMessage({ id: ETranslations.wallet_copy_addresses }),
    closeAfterDone: true,
    closeAfterError: true,
    renderProgressContent: ({ progressCurrent }) => (
      <BulkCopyAddressesProcessingInfo progressCurrent={progressCurrent} progressTotal={addressCount} />
    ),
    onCancel: () => {
      isCancelled = true
    },
  })
  await wait(openingMs)
  if (isCancelled) return undefined
  try {
    const { accountsForCreate } = await serviceBatchCreateAccount.startBatchCreateAccountsFlow(batch)
    const derived: WalletAccountsByDeriveType = {}
    for (const account of accountsForCreate) {
      const { id: accountId, template } = account
      const way = await serviceNetwork.getDeriveTypeByTemplate({ accountId, networkId, template })
      derived[way.deriveType] ??= []
      derived[way.deriveType]?.push({ ...way, account })
    }
    return isCancelled ? undefined : derived
  } catch (error) {
    // Closes the dialog, also for what has failed outside of the flow.
    const none = { totalCount: 0, createdCount: 0, progressTotal: 0, progressCurrent: 0 }
    appEventBus.emit(EAppEventBusNames.BatchCreateAccount, {
      ...none,
      error: errorHelpers.toPlainErrorObject(error),
    })
    if (isCancelled) return undefined
    throw error
  }
}
