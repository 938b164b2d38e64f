import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { HwAllNetworkAddress, PreparedAccount } from '@chains/base/types'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { KelvraLocalError } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { splitIntoChunks } from '@shared/helpers/splitIntoChunks'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { DeviceDialogOptions } from '../preparation/prepareHdOrHwAccounts'
import type { BatchFlow } from './BatchFlow'
import { buildNetworkAccountCacheKey } from './buildNetworkAccountCacheKey'
import type { NetworkAccountsCache } from './buildNetworkAccountCacheKey'
import { checkIfCancelled } from './checkIfCancelled'
import type { HwRootFingerprintInfo } from './checkRootFingerprint'
import { processAccountForCreate } from './processAccountForCreate'

/** Derived in one call, which is much faster. Few enough that progress is seen and a cancel is heard. */
const SOFTWARE_CHUNK_SIZE = 20

export type AccountsBatch = DeviceDialogOptions & {
  walletId: string
  networkId: string
  deriveType: string
  indexes: number[]
  /** By index: those to be left out. */
  excludedIndexes?: Record<number, boolean>
  saveToDb?: boolean
  /** Also takes what is there already. */
  saveToCache?: boolean
  /** What the device has told already. */
  hwAllNetworkPrepareAccountsResponse?: HwAllNetworkAddress[]
  isVerifyAddressAction?: boolean
  isWanted?: () => boolean
  /** By index, for indexed accounts that are new. */
  indexedAccountNames?: Record<number, string>
  /** Shared by the batches of one flow. */
  hwRootFingerprintInfo?: HwRootFingerprintInfo
}

export type BatchContext = {
  backgroundApi: BackgroundApi
  networkAccountsCache: NetworkAccountsCache
  /** Missing for a preview. */
  flow?: BatchFlow
}

/** Derives accounts of one derive type on one network and stores those that are new, if asked to. */
export async function batchBuildAccounts({
  hwRootFingerprintInfo = {},
  ...batch
}: AccountsBatch & BatchContext): Promise<{ accountsForCreate: PreparedAccount[] }> {
  const { flow, walletId, networkId, indexes, excludedIndexes = {}, saveToDb } = batch
  defaultLogger.account.batchCreatePerf.batchBuildAccountsStart(batch)
  if (networkHelpers.isAllNetwork({ networkId })) {
    throw new KelvraLocalError('Batch Create Accounts ERROR:  All network not support')
  }
  if (saveToDb && !flow) {
    throw new KelvraLocalError('Batch Create Accounts ERROR:  progressInfo is required')
  }
  const accountsForCreate: PreparedAccount[] = []
  const wanted = indexes.filter((index) => !excludedIndexes[index])
  const softwareSize = flow ? SOFTWARE_CHUNK_SIZE : wanted.length
  const size = accountHelpers.isHwWallet({ walletId }) ? 1 : softwareSize
  for (const chunk of splitIntoChunks({ items: wanted, size })) {
    if (flow) checkIfCancelled(flow)
    for (const account of await prepareAccounts({ ...batch, indexes: chunk })) {
      accountsForCreate.push(await processAccountForCreate({ ...batch, hwRootFingerprintInfo, account }))
    }
  }
  if (saveToDb) {
    appEventBus.emit(EAppEventBusNames.AddDBAccountsToWallet, { walletId, accounts: accountsForCreate })
  }
  return { accountsForCreate }
}

/** In the order of the indexes. */
async function prepareAccounts({
  backgroundApi: { serviceAccount },
  networkAccountsCache,
  flow: _flow,
  indexes,
  saveToCache,
  ...batch
}: AccountsBatch & BatchContext): Promise<PreparedAccount[]> {
  const known = new Map<number | undefined, PreparedAccount>()
  for (const index of saveToCache ? indexes : []) {
    const cached = networkAccountsCache.get(buildNetworkAccountCacheKey({ ...batch, index }))
    if (cached) known.set(index, cached)
  }
  const missing = indexes.filter((index) => !known.has(index))
  if (missing.length > 0) {
    const { accounts } = await serviceAccount.prepareHdOrHwAccounts({ ...batch, indexes: missing })
    for (const account of accounts) known.set(account.pathIndex, account)
  }
  return indexes.flatMap((index) => known.get(index) ?? [])
}
