import type { PreparedAccount } from '@chains/base/types'
import { EHardwareCallContext } from '@shared/enums/hardwareCallContext'
import { errorHelpers } from '@shared/errors/errorHelpers'
import type { PlainError } from '@shared/errors/PlainError'
import { batchBuildAccounts } from './batchBuildAccounts'
import type { AccountsBatch, BatchContext } from './batchBuildAccounts'
import type { BatchFlow } from './BatchFlow'
import type { BatchCustomNetwork, BatchNetworkParams } from './BatchNetworkParams'
import type { HwRootFingerprintInfo } from './checkRootFingerprint'
import { emitBatchProgress } from './emitBatchProgress'
import { forceExitFlowWhenErrorMatched } from './forceExitFlowWhenErrorMatched'
import { getHwAllNetworkPrepareAccountsResponse } from './getHwAllNetworkPrepareAccountsResponse'

export type BuiltAccounts = {
  accountsForCreate: PreparedAccount[]
  addedAccounts: BatchCustomNetwork[]
  failedAccounts: (BatchCustomNetwork & { error: PlainError })[]
}

type Batch = Omit<AccountsBatch, 'networkId' | 'deriveType'> & {
  networksParams: BatchNetworkParams[]
  /** Goes on where some networks fail. */
  autoHandleExitError?: boolean
}

/** One network after the other. A device is asked for all of them at once. */
export async function buildAccountsOnNetworks({
  backgroundApi,
  networkAccountsCache,
  flow,
  networksParams,
  autoHandleExitError,
  ...batch
}: Batch & BatchContext & { flow: BatchFlow }): Promise<BuiltAccounts> {
  const { serviceAccount, serviceHardwareUI } = backgroundApi
  const { walletId, saveToDb, skipDeviceCancel, hideCheckingDeviceLoading, skipCloseHardwareUiStateDialog } =
    batch
  const context = { backgroundApi, networkAccountsCache, flow }
  const deviceParams = await serviceAccount.getWalletDeviceParams({
    walletId,
    hardwareCallContext: EHardwareCallContext.USER_INTERACTION,
  })

  const build = async (signal?: AbortSignal) => {
    signal?.addEventListener('abort', () => {
      flow.isCreateFlowCancelled = true
    })
    const built: BuiltAccounts = { accountsForCreate: [], addedAccounts: [], failedAccounts: [] }
    const hwRootFingerprintInfo: HwRootFingerprintInfo = {}
    const hwAllNetworkPrepareAccountsResponse = await getHwAllNetworkPrepareAccountsResponse({
      ...batch,
      ...context,
      networksParams,
      deviceParams,
    })
    for (const { networkId, deriveType } of networksParams) {
      try {
        const { accountsForCreate } = await batchBuildAccounts({
          ...batch,
          ...context,
          networkId,
          deriveType,
          hwAllNetworkPrepareAccountsResponse,
          hwRootFingerprintInfo,
          // What is around all of them ends the work of the device.
          skipDeviceCancel: true,
          skipCloseHardwareUiStateDialog: true,
        })
        built.accountsForCreate.push(...accountsForCreate)
        built.addedAccounts.push({ networkId, deriveType })
      } catch (error) {
        forceExitFlowWhenErrorMatched({ flow, walletId, error, saveToDb, autoHandleExitError })
        emitBatchProgress({ flow, error })
        built.failedAccounts.push({ networkId, deriveType, error: errorHelpers.toPlainErrorObject(error) })
      }
    }
    return built
  }
  return serviceHardwareUI.withHardwareProcessing(build, {
    deviceParams,
    skipDeviceCancel,
    hideCheckingDeviceLoading,
    skipCloseHardwareUiStateDialog,
    debugMethodName: 'buildAccountsOnNetworks',
  })
}
