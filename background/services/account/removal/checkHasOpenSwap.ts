import type { BackgroundApi } from '@background/api/BackgroundApi'
import { perpsDepositOrderAtom } from '@background/states/atoms'
import { isOpenSwap } from '../../swap/history/checkSwap'
import { findLeavingIds } from './findLeavingIds'
import type { LeavingAccounts } from './findLeavingIds'

/** Whether a swap of what is about to be removed is under way. Afterwards nobody follows it any more. */
export async function checkHasOpenSwap({
  backgroundApi,
  ...leaving
}: LeavingAccounts & { backgroundApi: BackgroundApi }): Promise<boolean> {
  const leavingIds = await findLeavingIds({ backgroundApi, ...leaving })
  // What is swapped into a deposit for perpetuals stands here only.
  const { orders } = await perpsDepositOrderAtom.get()
  if (orders.some(({ payerId, isArbUSDCOrder }) => !isArbUSDCOrder && leavingIds.has(payerId))) return true
  const swaps = await backgroundApi.simpleDb.swapHistory.getSwapHistoryList()
  return swaps.some((swap) => isOpenSwap(swap) && leavingIds.has(swap.accountInfo.sender.accountId ?? ''))
}
