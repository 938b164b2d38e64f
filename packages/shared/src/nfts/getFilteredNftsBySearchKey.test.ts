/*
 * Searches three items and joins the ids found, so "13" means the first and the third.
 */
import { expect, it } from 'vitest'
import { ENFTType } from '@shared/enums/nftType'
import { getFilteredNftsBySearchKey } from './getFilteredNftsBySearchKey'

const nfts = [
  { itemId: '1', collectionAddress: '0xAb01', collectionName: 'Moons', metadata: { name: 'Harvest' } },
  { itemId: '2', collectionAddress: '0xcd02', collectionName: 'Stars' },
  { itemId: '3', collectionAddress: '0xcd02', metadata: { name: 'Moonlight' } },
].map((nft) => ({ ...nft, collectionType: ENFTType.ERC721 }))

// "M" is too short and returns everything, while " m" is long enough with its space and is trimmed
// only afterwards.
it.each([
  ['M', '123'],
  [undefined, '123'],
  [' m', '13'],
  ['MOON', '13'],
  ['0xAB01', '1'],
  ['0xab', ''],
])('%j finds %j', (searchKey, expected) => {
  const found = getFilteredNftsBySearchKey({ nfts, searchKey })
  expect(found.map(({ itemId }) => itemId).join('')).toBe(expected)
})
