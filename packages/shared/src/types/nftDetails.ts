import type { ENFTType } from '@shared/enums/nftType'

/** One NFT of an account. */
export type NftDetails = {
  itemId: string
  collectionAddress: string
  collectionType: ENFTType
  /** How many the account has. Missing: one. */
  amount?: string
  metadata?: { name?: string; image?: string }
}
