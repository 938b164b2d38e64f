import { ETraitsDisplayType } from '@shared/enums/traitsDisplayType'
import type { NftDetails, NftTrait, ServerNft } from '@shared/types/nftDetails'

const isValue = (value: unknown): value is NftTrait['value'] =>
  ['string', 'number', 'boolean'].includes(typeof value)

/** Whoever made the NFT may have written anything, also what can't be turned into a text. */
const writeValue = (value: unknown): NftTrait['value'] =>
  isValue(value) ? value : value ? JSON.stringify(value) : ''

const buildTrait = (written: unknown, value: unknown, displayType?: string): NftTrait => {
  const name = String(writeValue(written))
  return {
    traitType: name,
    trait_type: name,
    value: writeValue(value),
    displayType,
    display_type: displayType,
  }
}

/** The same form for every NFT, whichever its collection uses. */
export function normalizeTraits({ metadata, ...nft }: ServerNft): NftDetails {
  const { attributes, ...facts } = metadata ?? {}
  if (!attributes) return { ...nft, metadata: metadata && facts }
  const traits = Array.isArray(attributes)
    ? attributes.flatMap((trait) =>
        trait ? buildTrait(trait.trait_type, trait.value, trait.display_type) : [],
      )
    : Object.entries(attributes).map(([name, value]) =>
        buildTrait(name, value || '', ETraitsDisplayType.String),
      )
  return { ...nft, metadata: { ...facts, attributes: traits } }
}
