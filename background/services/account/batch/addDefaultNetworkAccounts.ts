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
  autoHandleExitError = true,
  ...batch
}: Pick<
  AllNetworkBatch,
  | 'customNetworks'
  | 'autoHandleExitError'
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
  return startBatchCreateAccountsFlowForAllNetwork({
    ...batch,
    walletId,
    fromIndex: index,
    toIndex: index,
    saveToDb: true,
    autoHandleExitError,
  })
}
