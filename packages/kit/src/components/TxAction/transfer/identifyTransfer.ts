import { getMovedContract } from '@shared/nfts/nftIds'
import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { TokenIdentity } from '@shared/tokens/knownTokens'

/** The token that a transfer moves. */
export const identifyTransfer = (
  transfer: DecodedTxTransferInfo,
  /** Of the transaction. */
  ownNetworkId?: string,
): TokenIdentity => ({
  symbol: transfer.symbol || transfer.name,
  address: getMovedContract(transfer),
  isNative: transfer.isNative,
  networkId: transfer.networkId ?? ownNetworkId,
})
