import type { Getter, Setter } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import type { DBWallet } from '@shared/types/dbWallet'
import { readSelectedAccount } from './readSlots'

type AddedAccounts = Awaited<
  ReturnType<typeof backgroundApiProxy.serviceBatchCreateAccount.addDefaultNetworkAccounts>
>

async function tellFailures({ failedAccounts }: AddedAccounts): Promise<void> {
  const { serviceNetwork } = backgroundApiProxy
  for (const { networkId, deriveType, error } of failedAccounts) {
    const network = await serviceNetwork.getNetworkSafe({ networkId })
    const deriveInfo = await serviceNetwork.getDeriveInfoOfNetwork({ networkId, deriveType })
    appEventBus.emit(EAppEventBusNames.ShowToast, {
      method: 'error',
      title: appLocale.intl.formatMessage(
        { id: ETranslations.feedback_hw_create_unsupported_address_title },
        { network: network?.name ?? networkId, addressType: deriveInfo?.label ?? deriveType },
      ),
      message: error.message || appLocale.intl.formatMessage({ id: ETranslations.global_unknown_error }),
    })
  }
}

/** Makes the accounts that an indexed account has from the start, and one where the user is. */
export async function addDefaultNetworkAccounts(
  get: Getter,
  _set: Setter,
  {
    wallet,
    indexedAccount,
    autoHandleExitError = true,
    ...options
  }: {
    wallet: DBWallet
    indexedAccount?: DBIndexedAccount
    skipDeviceCancel?: boolean
    hideCheckingDeviceLoading?: boolean
    autoHandleExitError?: boolean
  },
): Promise<AddedAccounts> {
  defaultLogger.account.batchCreatePerf.addDefaultNetworkAccounts({ wallet, indexedAccount })
  if (wallet.isMocked) return { addedAccounts: [], failedAccounts: [] }
  const { networkId, deriveType } = readSelectedAccount(get, { num: 0 })
  const result = await backgroundApiProxy.serviceBatchCreateAccount.addDefaultNetworkAccounts({
    ...options,
    walletId: wallet.id,
    indexedAccountId: indexedAccount?.id,
    customNetworks: networkId && deriveType ? [{ networkId, deriveType }] : undefined,
    autoHandleExitError,
  })
  if (autoHandleExitError && !accountHelpers.isQrWallet({ walletId: wallet.id })) void tellFailures(result)
  return result
}
