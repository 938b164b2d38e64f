import type { BackgroundApi } from '@background/api/BackgroundApi'
import { isOpenSwap } from '../../swap/history/checkSwap'
import { findLeavingIds } from './findLeavingIds'
import type { LeavingAccounts } from './findLeavingIds'

/** Whether a swap of what is about to be removed is under way. Afterwards nobody follows it any more. */
export async function checkHasOpenSwap({
  backgroundApi,
  ...leaving
}: LeavingAccounts & { backgroundApi: BackgroundApi }): Promise<boolean> {
  const leavingIds = await findLeavingIds({ backgroundApi, ...leaving })
  const swaps = await backgroundApi.simpleDb.swapHistory.getSwapHistoryList()
  return swaps.some((swap) => isOpenSwap(swap) && leavingIds.has(swap.accountInfo.sender.accountId ?? ''))
}
