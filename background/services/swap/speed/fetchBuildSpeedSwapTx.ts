/*
 * Builds the transaction of a one-press swap through the shared fetchBuildTx, adding the wallet
 * type found from the account id, and turns a rejected build into undefined.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { getRequestWalletType } from '@shared/accounts/getRequestWalletType'
import type { SwapBuildResult } from '@shared/types/swapBuildResult'
import { fetchBuildTx } from '../fetchBuildTx'
import type { SwapBuildQuery } from '../fetchBuildTx'

/** Nothing when it can't be built; the user has been told why. */
export async function fetchBuildSpeedSwapTx({
  accountId,
  ...query
}: Omit<SwapBuildQuery, 'toTokenAmount' | 'walletType'> & {
  backgroundApi: BackgroundApi
}): Promise<SwapBuildResult | undefined> {
  const walletType = getRequestWalletType({ accountId })
  try {
    // Without the await, a rejection would slip past the catch and reach the caller.
    return await fetchBuildTx({ ...query, accountId, walletType, call: 'buildSpeedSwap' })
  } catch {
    return undefined
  }
}
