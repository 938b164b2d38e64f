import type { NftDetails } from '@shared/types/nftDetails'
import type { TransferInfo } from '@shared/types/transferInfo'

/**
 * An NFT that the user sends, while nobody else can tell what it is. Read as any other call, it could go out twice
 * unnoticed.
 */
export function findSentNft({
  transfersInfo = [],
  nft: { collectionAddress, nftId: itemId },
}: {
  transfersInfo?: TransferInfo[]
  nft: { collectionAddress: string; nftId: string }
}): NftDetails | undefined {
  const sent = transfersInfo.find(
    ({ nftInfo }) =>
      nftInfo?.nftId === itemId && nftInfo.nftAddress.toLowerCase() === collectionAddress.toLowerCase(),
  )
  return sent?.nftInfo && { itemId, collectionAddress, collectionType: sent.nftInfo.nftType }
}
