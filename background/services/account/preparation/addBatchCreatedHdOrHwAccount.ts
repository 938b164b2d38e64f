import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { PreparedAccount } from '@chains/base/types'
import { KelvraLocalError } from '@shared/errors'

/** Stores one prepared account. Its indexed account is made where it is missing, before anybody looks for it. */
export async function addBatchCreatedHdOrHwAccount({
  backgroundApi: { localDb, serviceAccount },
  walletId,
  networkId,
  account,
  indexedAccountNames: names,
  skipEventEmit,
}: {
  backgroundApi: BackgroundApi
  walletId: string
  networkId: string
  account: PreparedAccount
  /** By index, for those that are new. */
  indexedAccountNames?: Record<number, string>
  skipEventEmit?: boolean
}): Promise<void> {
  const { pathIndex } = account
  if (pathIndex === undefined || pathIndex === null) {
    throw new KelvraLocalError('addBatchCreatedHdOrHwAccount ERROR: pathIndex is required')
  }
  await serviceAccount.addIndexedAccount({ walletId, indexes: [pathIndex], skipIfExists: true, names })
  await localDb.addAccountsToWallet({
    walletId,
    allAccountsBelongToNetworkId: networkId,
    accounts: [account],
    skipEventEmit,
  })
}
