import { ETraitsDisplayType } from '@shared/enums/traitsDisplayType'
import { formatDate } from '@shared/helpers/formatDate'
import type { NftTrait } from '@shared/types/nftDetails'

/** Dates come in seconds. Whoever made the NFT may have written anything. */
export function writeTraitValue({ value, displayType }: Pick<NftTrait, 'value' | 'displayType'>): string {
  const date = new Date(Number(value) * 1000)
  const isDate = displayType === ETraitsDisplayType.Date && value !== '' && !Number.isNaN(date.getTime())
  return isDate ? formatDate(date, { hideTimeForever: true }) : String(value)
}
