/*
 * Brings the traits of an NFT into one form before the app reads them. The attributes may come as
 * a list or as a plain object from name to value; listTraits tells the two apart, and buildTrait
 * writes each trait under both spellings of its keys. Anything else counts as no attributes.
 */
import { ETraitsDisplayType } from '@shared/enums/traitsDisplayType'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { NftDetails, NftTrait, ServerNft } from '@shared/types/nftDetails'

const isValue = (value: unknown): value is NftTrait['value'] =>
  ['string', 'number', 'boolean'].includes(typeof value)

/** Whoever made the NFT may have written anything, also what can't be turned into a text. */
const writeValue = (value: unknown): NftTrait['value'] => {
  if (isValue(value)) return value
  try {
    // An object such as { a: 1 } becomes '{"a":1}', while null and undefined become an empty text.
    return value ? JSON.stringify(value) : ''
  } catch {
    // Too deep.
    return ''
  }
}

const buildTrait = (written: unknown, value: unknown, displayType?: unknown): NftTrait => {
  const name = String(writeValue(written))
  const type = typeof displayType === 'string' ? displayType : undefined
  return {
    traitType: name,
    trait_type: name,
    value: writeValue(value),
    displayType: type,
    display_type: type,
  }
}

const listTraits = (attributes: unknown): NftTrait[] | undefined => {
  if (Array.isArray(attributes)) {
    return attributes.flatMap((trait: unknown) => {
      if (!trait) return []
      // A bare entry such as 'Gold' becomes a trait without a name.
      return isPlainObject(trait)
        ? buildTrait(trait.trait_type, trait.value, trait.display_type)
        : buildTrait('', trait)
    })
  }
  if (!isPlainObject(attributes)) return undefined
  return Object.entries(attributes).map(([name, value]) =>
    buildTrait(name, value || '', ETraitsDisplayType.String),
  )
}

/** The same form for every NFT, whichever its collection uses. */
export function normalizeTraits({ metadata, ...nft }: ServerNft): NftDetails {
  const { attributes, ...facts } = metadata ?? {}
  const traits = listTraits(attributes)
  // Missing metadata stays as it came, and unreadable attributes are left out.
  return { ...nft, metadata: metadata && { ...facts, ...(traits && { attributes: traits }) } }
}
