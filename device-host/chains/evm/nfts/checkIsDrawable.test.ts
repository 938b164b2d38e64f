/*
 * Builds the first bytes of pictures by hand, with the sides written where each format keeps them,
 * and checks on which side of the limit of 2048 × 2048 pixels they fall. No picture data follows,
 * since the measuring reads headers alone.
 */
import { expect, it } from 'vitest'
import { checkIsDrawable } from './checkIsDrawable'

const encode = (type: string, hex: string) =>
  `data:image/${type};base64,${Buffer.from(hex, 'hex').toString('base64')}`
const hexOf = (text: string) => Buffer.from(text).toString('hex')
/** Only how they begin counts. */
const png = (side: number) =>
  encode('png', `89504e470d0a1a0a0000000d49484452${side.toString(16).padStart(8, '0').repeat(2)}`)
const webp = (kind: string, rest: string) =>
  encode('webp', `${hexOf('RIFF')}00000000${hexOf(`WEBP${kind}`)}00000000${rest}`)
/**
 * The screen is 1 × 1. A palette of two colours and an extension stand before the frame, so both
 * must be skipped to reach its sides.
 */
const gif = (frame: string) =>
  encode('gif', `${hexOf('GIF89a')}0100010080000000000000000021f90400000000002c00000000${frame}`)
/**
 * A short segment precedes the frame header, so its length has to be followed.
 */
const jpeg = (side: string) => encode('jpeg', `ffd8ffe000040000ffc0001108${side.repeat(2)}`)

it.each([
  ['a photo', png(1000), true],
  ['one that fills a phone’s memory', png(22_000), false],
  ['the same as WebP', webp('VP8L', '2fffffff0f'), false],
  ['a small WebP', webp('VP8X', '00000000ff0000ff0000'), true],
  ['a GIF', gif('01000100'), true],
  ['a GIF whose first frame is huge', gif('ffffffff'), false],
  ['a JPEG', jpeg('0400'), true],
  ['a huge JPEG', jpeg('ffff'), false],
  ['a file of an unknown kind', encode('png', hexOf('BM')), false],
  ['a drawing, which comes as pixels', 'data:image/svg+xml;utf8,<svg width="100%"/>', true],
])('tells whether a page can show %s', (_case, picture, expected) => {
  expect(checkIsDrawable(picture)).toBe(expected)
})
