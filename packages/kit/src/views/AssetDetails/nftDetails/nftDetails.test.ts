/*
 * Checks the limit on a home screen's metadata right at its edge, and how trait values become
 * text.
 */
import { expect, it } from 'vitest'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { generateUploadNFTParams } from './generateUploadNFTParams'
import { writeTraitValue } from './writeTraitValue'

it("leaves out the second line of what a device's home screen says when it is too long, counted in bytes", async () => {
  const pictures = { screenHex: '01', thumbnailHex: '02', blurScreenHex: '03' }
  // Packs one subheader, checks that the input and the other fields come through unchanged, and
  // returns the metadata read back from its hexadecimal form.
  const describe = async (subheader: string) => {
    const metadata = { header: 'ü', subheader }
    const { nftMetaData, ...params } = await generateUploadNFTParams({ ...pictures, metadata })
    expect(metadata.subheader).toBe(subheader)
    expect(params).toEqual({
      resType: 'Nft',
      suffix: 'jpg',
      dataHex: '01',
      thumbnailDataHex: '02',
      blurDataHex: '03',
    })
    return JSON.parse(hexHelpers.hexStringToUtf8String(nftMetaData))
  }
  // The frame takes 30 bytes, as ü counts for two, which leaves 2018 for the subheader. Counted in
  // characters it would be 29, and the test would miss the edge by one.
  const room = 2048 - new TextEncoder().encode('{"header":"ü","subheader":""}').length
  expect((await describe('a'.repeat(room))).subheader).toHaveLength(room)
  expect(await describe('a'.repeat(room + 1))).toEqual({ header: 'ü', subheader: '' })
})

// Dates are given in seconds. Text that is no number and a number beyond any date are written as
// they are.
it.each([
  [1_700_000_000, 'date', 'Nov 14, 2023'],
  ['someday', 'date', 'someday'],
  [1e300, 'date', '1e+300'],
  [7, 'number', '7'],
])('writes the trait %j, meant as a %s, as %j', (value, displayType, expected) => {
  expect(writeTraitValue({ value, displayType })).toBe(expected)
})
