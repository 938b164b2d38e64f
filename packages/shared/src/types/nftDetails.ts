import type { ENFTType } from '@shared/enums/nftType'
import type { ShownText } from '@shared/types/shownValues'

/** Both spellings of a name say the same. */
export type NftTrait = {
  traitType: string
  trait_type: string
  value: string | number | boolean
  displayType?: string
  display_type?: string
}

/** One NFT of an account. */
export type NftDetails = {
  itemId: string
  collectionAddress: string
  collectionType: ENFTType
  collectionName?: ShownText
  /** How many the account has. Missing: one. */
  amount?: ShownText
  metadata?: { name?: ShownText; image?: ShownText; description?: ShownText; attributes?: NftTrait[] }
}

/** As the wallet server tells it: the traits are what the NFT's maker wrote. `normalizeTraits` reads them. */
export type ServerNft = Omit<NftDetails, 'metadata'> & {
  metadata?: Omit<NonNullable<NftDetails['metadata']>, 'attributes'> & {
    attributes?: unknown
  }
}

/** Accounts with the same address have the same NFTs. */
export type AccountNft = ServerNft & { accountId: string; networkId: string }
