import type { NftDetails } from '@shared/types/nftDetails'

/** Many say nothing of themselves. */
export const nameNft = ({
  metadata,
  collectionName,
  itemId,
}: Pick<NftDetails, 'collectionName' | 'itemId'> & { metadata?: { name?: string } }): string =>
  metadata?.name || collectionName || `#${itemId}`
