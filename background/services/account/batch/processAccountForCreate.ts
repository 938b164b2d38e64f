import type { PreparedAccount } from '@chains/base/types'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { wait } from '@shared/helpers/timingHelpers'
import type { AccountsBatch, BatchContext } from './batchBuildAccounts'
import { buildNetworkAccountCacheKey } from './buildNetworkAccountCacheKey'
import { checkIfCancelled } from './checkIfCancelled'
import { checkRootFingerprint } from './checkRootFingerprint'
import type { HwRootFingerprintInfo } from './checkRootFingerprint'
import { emitBatchProgress } from './emitBatchProgress'

/** Leaves the screens the time to draw. */
const PAUSE_AFTER_PROGRESS_MS = 100

/** Remembers, stores and counts one derived account, as far as the batch wants it. */
export async function processAccountForCreate({
  backgroundApi: { serviceAccount },
  networkAccountsCache,
  flow,
  account: prepared,
  hwRootFingerprintInfo,
  saveToDb,
  saveToCache,
  indexedAccountNames,
  ...batch
}: AccountsBatch &
  BatchContext & {
    account: PreparedAccount
    hwRootFingerprintInfo: HwRootFingerprintInfo
  }): Promise<PreparedAccount> {
  const { walletId, networkId, deriveType } = batch
  if (accountHelpers.isHwWallet({ walletId })) {
    checkRootFingerprint({ account: prepared, hwRootFingerprintInfo })
  }
  if (flow) checkIfCancelled(flow)
  const existsInDb = Boolean(await serviceAccount.getDBAccountSafe({ accountId: prepared.id }))
  const account = { ...prepared, existsInDb }
  if (saveToCache && account.pathIndex !== undefined) {
    const key = buildNetworkAccountCacheKey({ ...batch, index: account.pathIndex })
    networkAccountsCache.set(key, account)
  }
  if (!flow) return account

  if (saveToDb && !existsInDb) {
    // The whole batch is announced once.
    const skipEventEmit = true
    await serviceAccount.addBatchCreatedHdOrHwAccount({
      walletId,
      networkId,
      account,
      indexedAccountNames,
      skipEventEmit,
    })
    flow.progressInfo.createdCount += 1
  }
  flow.progressInfo.progressCurrent += 1
  if (flow.showUIProgress) {
    emitBatchProgress({ flow, networkId, deriveType })
    await wait(PAUSE_AFTER_PROGRESS_MS)
  }
  return account
}
