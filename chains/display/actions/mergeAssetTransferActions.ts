/*
 * Finds the first transfer, gathers those with the same sender and receiver, and returns a new
 * list in which one action stands for them and the rest keep their order.
 */
import type { DecodedTxAction } from '@shared/types/decodedTx'
import { getAssetTransfer, type AssetTransfer } from './getAssetTransfers'
import { sumAmounts } from './sumAmounts'

/** Makes one action of the first transfer and all others between the same two, and puts it first. */
export function mergeAssetTransferActions(actions: DecodedTxAction[]): DecodedTxAction[] {
  const anchor = actions.find(getAssetTransfer)
  const first = anchor?.assetTransfer
  if (!anchor || !first) return actions

  const isMerged = (action: DecodedTxAction) => {
    const transfer = getAssetTransfer(action)
    return transfer?.from === first.from && transfer.to === first.to
  }
  const merged = actions.filter(isMerged).flatMap((action) => action.assetTransfer ?? [])
  return [
    merged.length > 1 ? { ...anchor, assetTransfer: mergeTransfers(first, merged) } : anchor,
    ...actions.filter((action) => !isMerged(action)),
  ]
}

function mergeTransfers(first: AssetTransfer, all: AssetTransfer[]): AssetTransfer {
  // What isn't joined or summed below is taken from the first transfer.
  return {
    ...first,
    sends: all.flatMap((transfer) => transfer.sends),
    receives: all.flatMap((transfer) => transfer.receives),
    nativeAmount: sumAmounts(all.map((transfer) => transfer.nativeAmount)),
    nativeAmountValue: sumAmounts(all.map((transfer) => transfer.nativeAmountValue)),
  }
}
