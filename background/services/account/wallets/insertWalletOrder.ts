/*
 * Gives the target a walletOrder between those of its new neighbours, so that no other wallet has
 * to be renumbered. It loads all three records, refuses hidden ones, has getOrderBetween work out
 * the number and stores it for the target alone.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { KelvraLocalError } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { getOrderBetween } from '../getOrderBetween'

/** Moves a wallet between two others. Hidden ones have their place under their device's standard wallet. */
export async function insertWalletOrder({
  backgroundApi: { localDb },
  targetWalletId,
  startWalletId = '',
  endWalletId = '',
  emitEvent = false,
}: {
  backgroundApi: BackgroundApi
  targetWalletId: string
  startWalletId?: string
  endWalletId?: string
  emitEvent?: boolean
}): Promise<void> {
  const [target, start, end] = await Promise.all(
    [targetWalletId, startWalletId, endWalletId].map((walletId) => localDb.getWalletSafe({ walletId })),
  )
  // The neighbours are checked as well as the target. A neighbour that isn't found, as at either
  // end of the list, passes and leaves its side of the range open.
  if ([target, start, end].some((wallet) => accountHelpers.isHwHiddenWallet({ wallet }))) {
    throw new KelvraLocalError('insertWalletOrder ERROR: Not supported for HW hidden wallet')
  }
  const walletOrder = getOrderBetween({ start: start?.walletOrder, end: end?.walletOrder })
  await localDb.updateWalletOrder({ walletId: targetWalletId, walletOrder })
  // Off by default, so a caller that moves several wallets can emit once at the end.
  if (emitEvent) appEventBus.emit(EAppEventBusNames.WalletUpdate)
}
