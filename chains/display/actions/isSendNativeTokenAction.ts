import type { DecodedTxAction } from '@shared/types/decodedTx'
import { getAssetTransfer } from './getAssetTransfers'

/** Whether an action only sends the native coin, so that its amount can change with the fee. */
export function isSendNativeTokenAction(action: DecodedTxAction): boolean {
  const transfer = getAssetTransfer(action)
  if (!transfer || transfer.isInternalSwap || transfer.isInternalStaking) return false
  // Chains that spend whole coins get their change back.
  return (
    transfer.sends.length > 0 && [...transfer.sends, ...transfer.receives].every((asset) => asset.isNative)
  )
}
