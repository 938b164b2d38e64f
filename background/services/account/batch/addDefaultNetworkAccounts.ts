import { accountHelpers } from '@shared/accounts/accountHelpers'
import { KelvraLocalError } from '@shared/errors'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { FlowContext } from './startBatchCreateAccountsFlow'
import { startBatchCreateAccountsFlowForAllNetwork } from './startBatchCreateAccountsFlowForAllNetwork'
import type { AllNetworkBatch } from './startBatchCreateAccountsFlowForAllNetwork'

/** The accounts that an indexed account has from the start. */
export async function addDefaultNetworkAccounts({
  walletId,
  indexedAccountId,
  customNetworks = [],
  autoHandleExitError = true,
  ...batch
}: Pick<
  AllNetworkBatch,
  | 'customNetworks'
  | 'autoHandleExitError'
  | 'isWanted'
  | 'skipDeviceCancel'
  | 'hideCheckingDeviceLoading'
  | 'skipCloseHardwareUiStateDialog'
> &
  FlowContext & { walletId?: string; indexedAccountId?: string }): ReturnType<
  typeof startBatchCreateAccountsFlowForAllNetwork
> {
  defaultLogger.account.batchCreatePerf.addDefaultNetworkAccountsInService({ walletId, indexedAccountId })
  if (!walletId) throw new KelvraLocalError('walletId is required')
  if (!accountHelpers.isHdWallet({ walletId }) && !accountHelpers.isHwOrQrWallet({ walletId })) {
    throw new KelvraLocalError('addDefaultNetworkAccounts unknown error')
  }
  if (!indexedAccountId) throw new KelvraLocalError('indexedAccountId is required')
  const { index } = accountHelpers.parseIndexedAccountId({ indexedAccountId })
  if (index === undefined) throw new KelvraLocalError(`Not an indexed account: ${indexedAccountId}`)
  const { serviceAccount } = batch.backgroundApi
  // With Bitcoin-only firmware, a device knows no other network, whichever is shown.
  const unsupported = await Promise.all(
    customNetworks.map(({ networkId }) =>
      serviceAccount.checkAccountNetworkNotSupported({ walletId, activeNetworkId: networkId }),
    ),
  )
  return startBatchCreateAccountsFlowForAllNetwork({
    ...batch,
    walletId,
    customNetworks: customNetworks.filter((_, index) => !unsupported[index]),
    fromIndex: index,
    toIndex: index,
    saveToDb: true,
    autoHandleExitError,
  })
}
