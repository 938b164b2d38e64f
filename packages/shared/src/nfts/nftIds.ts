import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'

/** Names one item among all of its network, as our servers do. */
export const buildNftId = ({
  collectionAddress,
  itemId,
}: {
  collectionAddress: string
  itemId?: string
}): string => (itemId ? `${collectionAddress}:${itemId}` : collectionAddress)

/** The contract behind what a transfer moves. */
export const getMovedContract = ({
  isNFT,
  tokenIdOnNetwork,
}: Pick<DecodedTxTransferInfo, 'isNFT' | 'tokenIdOnNetwork'>): string =>
  isNFT ? (tokenIdOnNetwork.split(':')[0] ?? '') : tokenIdOnNetwork
