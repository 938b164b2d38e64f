import { ETraitsDisplayType } from '@shared/enums/traitsDisplayType'
import type { NftDetails, NftTrait, ServerNft } from '@shared/types/nftDetails'

const buildTrait = (name: string, value: unknown, displayType?: string): NftTrait => ({
  traitType: name,
  trait_type: name,
  value: typeof value === 'number' || typeof value === 'boolean' ? value : String(value ?? ''),
  displayType,
  display_type: displayType,
})

/** The same form for every NFT, whichever its collection uses. */
export function normalizeTraits({ metadata, ...nft }: ServerNft): NftDetails {
  const { attributes, ...facts } = metadata ?? {}
  if (!attributes) return { ...nft, metadata: metadata && facts }
  const traits = Array.isArray(attributes)
    ? attributes.flatMap((trait) =>
        trait ? buildTrait(trait.trait_type ?? '', trait.value, trait.display_type) : [],
      )
    : Object.entries(attributes).map(([name, value]) =>
        buildTrait(name, value || '', ETraitsDisplayType.String),
      )
  return { ...nft, metadata: { ...facts, attributes: traits } }
}
