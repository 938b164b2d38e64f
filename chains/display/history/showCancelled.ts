import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DecodedTx } from '@shared/types/decodedTx'

/** A cancellation moves nothing itself: it is shown with what the payment was to move that it was sent to stop. */
export function showCancelled({
  decodedTx,
  cancelled = [],
}: Pick<AccountHistoryTx, 'decodedTx' | 'cancelled'>): DecodedTx {
  const actions = cancelled.flatMap(({ assetTransfer, ...action }) =>
    assetTransfer ? { ...action, assetTransfer: { ...assetTransfer, receives: [] } } : [],
  )
  return actions.length > 0 ? { ...decodedTx, actions } : decodedTx
}
