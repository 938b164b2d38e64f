import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { TokenIdentity } from '@shared/tokens/knownTokens'

/** The token that a transfer moves. */
export const identifyTransfer = (
  { symbol, name, tokenIdOnNetwork, isNative, networkId }: DecodedTxTransferInfo,
  /** Of the transaction. */
  ownNetworkId?: string,
): TokenIdentity => ({
  symbol: symbol || name,
  address: tokenIdOnNetwork,
  isNative,
  networkId: networkId ?? ownNetworkId,
})
