import type { AccountsBatch } from './batchBuildAccounts'
import type { BatchCustomNetwork } from './BatchNetworkParams'
import { buildAccountsOnNetworks } from './buildAccountsOnNetworks'
import type { BuiltAccounts } from './buildAccountsOnNetworks'
import { buildBatchCreateAccountsNetworksParams } from './buildBatchCreateAccountsNetworksParams'
import { buildIndexesByFromAndTo } from './buildIndexesByFromAndTo'
import type { FlowContext } from './startBatchCreateAccountsFlow'

export type AllNetworkBatch = Pick<
  AccountsBatch,
  | 'walletId'
  | 'excludedIndexes'
  | 'saveToDb'
  | 'isWanted'
  | 'indexedAccountNames'
  | 'skipDeviceCancel'
  | 'hideCheckingDeviceLoading'
  | 'skipCloseHardwareUiStateDialog'
> & {
  fromIndex: number
  toIndex: number
  customNetworks?: BatchCustomNetwork[]
  showUIProgress?: boolean
  /** Goes on where some networks fail. */
  autoHandleExitError?: boolean
}

/** On the default networks and those that the caller adds. */
export async function startBatchCreateAccountsFlowForAllNetwork({
  backgroundApi,
  networkAccountsCache,
  flows,
  fromIndex,
  toIndex,
  customNetworks,
  showUIProgress,
  ...batch
}: AllNetworkBatch & FlowContext): Promise<Omit<BuiltAccounts, 'accountsForCreate'>> {
  const { walletId, excludedIndexes = {}, saveToDb } = batch
  const indexes = buildIndexesByFromAndTo({ fromIndex, toIndex })
  const networksParams = await buildBatchCreateAccountsNetworksParams({
    backgroundApi,
    walletId,
    includingDefaultNetworks: true,
    customNetworks,
  })
  const { addedAccounts, failedAccounts } = await flows.run({
    progressTotal: networksParams.length * indexes.filter((index) => !excludedIndexes[index]).length,
    saveToDb,
    showUIProgress,
    build: (flow) =>
      buildAccountsOnNetworks({
        ...batch,
        backgroundApi,
        networkAccountsCache,
        flow,
        networksParams,
        indexes,
      }),
  })
  return { addedAccounts, failedAccounts }
}
