import { expect, it } from 'vitest'
import { checkIsDrawable } from './checkIsDrawable'

const draw = (inner: string) => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9">${inner}</svg>`
const write = (drawing: string) => `data:image/svg+xml,${encodeURIComponent(drawing)}`
const path = '<path id="a0" d="M0 0h9v9H0z" fill="#a0a0a0"/>'

/** Each part repeats the one before it ten times. */
const repeat = (levels: number, use = (name: string) => `<use href="#${name}"/>`) =>
  draw(
    Array.from({ length: levels }, (_, at) => `<g id="a${at + 1}">${use(`a${at}`).repeat(10)}</g>`).join('') +
      path,
  )

const encode = (type: string, hex: string) =>
  `data:image/${type};base64,${Buffer.from(hex, 'hex').toString('base64')}`
const hexOf = (text: string) => Buffer.from(text).toString('hex')
/** Only how they begin counts. */
const png = (side: number) =>
  encode('png', `89504e470d0a1a0a0000000d49484452${side.toString(16).padStart(8, '0').repeat(2)}`)
const webp = (kind: string, rest: string) =>
  encode('webp', `${hexOf('RIFF')}00000000${hexOf(`WEBP${kind}`)}00000000${rest}`)
const gif = (frame: string) =>
  encode('gif', `${hexOf('GIF89a')}0100010080000000000000000021f90400000000002c00000000${frame}`)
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
  ['a photo in a drawing', write(draw(`<image href="${png(1000)}"/>`)), true],
  ['many photos in a drawing', write(draw(`<image href="${png(1000)}"/>`.repeat(5))), false],
  [
    'a drawing that is only partly encoded',
    `data:image/svg+xml,${draw(`${path}% ${encodeURIComponent(repeat(5))}`)}`,
    false,
  ],
  ['thousands of paths', write(draw(path.repeat(1500))), true],
  ['a drawing with a bare "%"', `data:image/svg+xml;utf8,${draw('<rect width="100%"/>')}`, true],
  ['a part that is repeated a hundred times', write(draw(path + '<use href="#a0"/>'.repeat(100))), true],
  ['parts that repeat others', write(repeat(5)), false],
  ['the same in base64', `data:image/svg+xml;base64,${Buffer.from(repeat(5)).toString('base64')}`, false],
  ['names in disguise', write(repeat(5, (name) => `<use href="&#35;${name}"/>`)), false],
  ['ends that are none', write(repeat(5, (name) => `<!-- </g> --><use x="/>" href='#${name}'/>`)), false],
  ['a part that repeats itself', write(draw('<g id="a"><use href="#a"/></g>')), false],
])('tells whether a page can show %s', (_case, picture, expected) => {
  expect(checkIsDrawable(picture)).toBe(expected)
})
