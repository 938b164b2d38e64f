import { cleanTokenName } from '@shared/tokens/cleanTokenText'
import type { NftDetails } from '@shared/types/nftDetails'

/** Anybody can name an NFT, and many have no name. */
export const nameNft = ({
  metadata,
  collectionName = '',
  itemId,
}: Pick<NftDetails, 'collectionName' | 'itemId'> & { metadata?: { name?: string } }): string =>
  cleanTokenName(metadata?.name || collectionName) || `#${itemId}`
