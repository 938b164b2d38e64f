import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'

type MovedAsset = Pick<DecodedTxTransferInfo, 'isNFT' | 'tokenIdOnNetwork'>

/** Names one item among all of its network, as our servers do. */
export const buildNftId = ({
  collectionAddress,
  itemId,
}: {
  collectionAddress: string
  itemId?: string
}): string => (itemId ? `${collectionAddress}:${itemId}` : collectionAddress)

/** Missing where the item has a contract of its own. */
export const getMovedItem = ({ isNFT, tokenIdOnNetwork }: MovedAsset): string | undefined =>
  isNFT ? tokenIdOnNetwork.split(':')[1] : undefined

/** The contract behind what a transfer moves. */
export const getMovedContract = ({ isNFT, tokenIdOnNetwork }: MovedAsset): string =>
  isNFT ? (tokenIdOnNetwork.split(':')[0] ?? '') : tokenIdOnNetwork
