import type { ENFTType } from '@shared/enums/nftType'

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
  collectionName?: string
  /** How many the account has. Missing: one. */
  amount?: string
  metadata?: { name?: string; image?: string; description?: string; attributes?: NftTrait[] }
}

type ServerTrait = Partial<Pick<NftTrait, 'trait_type' | 'value' | 'display_type'>>

/** As the wallet server tells it: the traits are a list, or a map from their names to their values. */
export type ServerNft = Omit<NftDetails, 'metadata'> & {
  metadata?: Omit<NonNullable<NftDetails['metadata']>, 'attributes'> & {
    attributes?: (ServerTrait | null)[] | Record<string, unknown>
  }
}

/** Accounts with the same address have the same NFTs. */
export type AccountNft = ServerNft & { accountId: string; networkId: string }
