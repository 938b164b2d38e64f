import type { DecodedTxAction } from '@shared/types/decodedTx'
import { getAssetTransfers } from './getAssetTransfers'
import { sumAmounts } from './sumAmounts'

type NativeAmounts = {
  /** In coins. */
  nativeAmount: string
  /** In the smallest unit. */
  nativeAmountValue: string
}

/** What a transaction's transfers send of the native coin. */
export function calculateNativeAmountInActions(actions: DecodedTxAction[]): NativeAmounts {
  const transfers = getAssetTransfers(actions)
  return {
    nativeAmount: sumAmounts(transfers.map((transfer) => transfer.nativeAmount)),
    nativeAmountValue: sumAmounts(transfers.map((transfer) => transfer.nativeAmountValue)),
  }
}
