import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { AccountsBatch } from './batchBuildAccounts'
import type { BatchFlows } from './BatchFlows'
import type { BatchCustomNetwork } from './BatchNetworkParams'
import { buildAccountsOnNetworks } from './buildAccountsOnNetworks'
import type { BuiltAccounts } from './buildAccountsOnNetworks'
import { buildBatchCreateAccountsNetworksParams } from './buildBatchCreateAccountsNetworksParams'
import { buildIndexesByFromAndTo } from './buildIndexesByFromAndTo'
import type { NetworkAccountsCache } from './buildNetworkAccountCacheKey'

type CommonBatch = Omit<
  AccountsBatch,
  | 'indexes'
  | 'excludedIndexes'
  | 'saveToCache'
  | 'hwAllNetworkPrepareAccountsResponse'
  | 'hwRootFingerprintInfo'
> & { showUIProgress?: boolean }

/** Chosen accounts. */
export type NormalBatch = CommonBatch & {
  indexes: number[]
  /** What a cancelled flow fails with. */
  errorMessage?: string
  /** In place of the one network. */
  customNetworks?: BatchCustomNetwork[]
  progressTotalCount?: number
  /** Goes on where some networks fail. */
  autoHandleExitError?: boolean
}

/** A range of accounts, both ends included. */
type AdvancedBatch = CommonBatch & {
  fromIndex: number
  toIndex: number
  excludedIndexes?: Record<number, boolean>
}

export type BatchCreateAccounts = { saveToCache?: boolean } & (
  | { mode: 'normal'; params: NormalBatch }
  | { mode: 'advanced'; params: AdvancedBatch }
)

export type FlowContext = {
  backgroundApi: BackgroundApi
  networkAccountsCache: NetworkAccountsCache
  flows: BatchFlows
}

/** Any failure ends it, unless the caller wants it to go on. */
export async function startBatchCreateAccountsFlow({
  backgroundApi,
  networkAccountsCache,
  flows,
  saveToCache,
  params,
}: BatchCreateAccounts & FlowContext): Promise<Omit<BuiltAccounts, 'addedAccounts'>> {
  const {
    customNetworks = [],
    progressTotalCount,
    errorMessage,
    showUIProgress,
    ...batch
  }: Partial<NormalBatch & AdvancedBatch> & CommonBatch = params
  const { walletId, networkId, deriveType, excludedIndexes = {}, saveToDb } = batch
  const indexes = buildIndexesByFromAndTo(batch)
  const networksParams =
    customNetworks.length > 0
      ? await buildBatchCreateAccountsNetworksParams({ backgroundApi, walletId, customNetworks })
      : [{ walletId, networkId, deriveType }]
  const wantedCount = indexes.filter((index) => !excludedIndexes[index]).length
  return flows.run({
    progressTotal: progressTotalCount ?? networksParams.length * wantedCount,
    saveToDb,
    showUIProgress,
    errorMessage,
    build: async (flow) => {
      const { accountsForCreate, failedAccounts } = await buildAccountsOnNetworks({
        ...batch,
        backgroundApi,
        networkAccountsCache,
        flow,
        networksParams,
        indexes,
        saveToCache,
      })
      return { accountsForCreate, failedAccounts }
    },
  })
}
