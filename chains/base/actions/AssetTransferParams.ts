import type { DecodedTxAction, DecodedTxTransferInfo } from '@shared/types/decodedTx'

type AssetTransfer = NonNullable<DecodedTxAction['assetTransfer']>

/** What a transaction is known to move, from whichever side. */
export type AssetTransferParams = Pick<
  AssetTransfer,
  | 'from'
  | 'to'
  | 'application'
  | 'isInternalSwap'
  | 'isInternalStaking'
  | 'internalStakingLabel'
  | 'swapReceivedAddress'
  | 'swapReceivedNetworkId'
> & {
  transfers: DecodedTxTransferInfo[]
  data?: string
}
