import { SEARCH_KEY_MIN_LENGTH } from '@shared/constants/search'
import type { ServerNft } from '@shared/types/nftDetails'

/** By a part of a name, or by the whole address of a collection. */
export function getFilteredNftsBySearchKey<Nft extends ServerNft>({
  nfts,
  searchKey = '',
}: {
  nfts: Nft[]
  searchKey?: string
}): Nft[] {
  if (searchKey.length < SEARCH_KEY_MIN_LENGTH) return nfts
  const text = searchKey.trim().toLowerCase()
  return nfts.filter(
    ({ collectionAddress, collectionName, metadata }) =>
      collectionAddress.toLowerCase() === text ||
      collectionName?.toLowerCase().includes(text) ||
      metadata?.name?.toLowerCase().includes(text),
  )
}
