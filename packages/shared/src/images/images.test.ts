/*
 * Checks the picture helpers from type detection through reading to resizing. Reading runs against
 * a local HTTP server that is started before its group and closed after it, so status codes and
 * headers are real. The resize tests draw their own pictures, send them through resizeImage and
 * decode the resulting hex to look at single points.
 */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, beforeAll, describe, expect, it } from 'vitest'
import { platform } from '@platform/index'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { prefixBase64Uri } from './dataUris'
import { detectFileFormatFromUri } from './detectFileFormatFromUri'
import { detectMimeTypeFromMagicBytes } from './detectMimeTypeFromMagicBytes'
import { getBase64FromImageUriNative } from './getBase64FromImageUriNative'
import { getBase64ImageFromUrl } from './getBase64ImageFromUrl'
import { planResize, resizeImage } from './resizeImage'

const png = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAQAAAC1HAwCAAAAC0lEQVR42mNgYAAAAAMAASsJTYQAAAAASUVORK5CYII='

it("tells a file's type by its first bytes, else by its name", () => {
  // Four bytes of length stand between RIFF and WEBP, so WEBP starts at byte 8, the last of a
  // base64 group of three. It therefore reads 'XRUJQ' and not 'V0VCUA'.
  const webp = Buffer.from('RIFF$\0\0\0WEBPVP8 ').toString('base64')
  const types = ['/9j/4AAQ', png, webp, 'QkAA', '', 'AAAA'].map(detectMimeTypeFromMagicBytes)
  expect(types).toEqual(['image/jpeg', 'image/png', 'image/webp', 'image/bmp', null, null])
  // Neither the dot in the folder nor the one in the query counts, and capitals are lowered before
  // the lookup.
  expect(detectFileFormatFromUri('/a.b/photo.PNG?as=x.gif').mimeType).toBe('image/png')
  expect(detectFileFormatFromUri('https://site.org/photo')).toEqual({
    extension: 'jpg',
    mimeType: 'image/jpeg',
  })
})

describe('reading pictures', () => {
  const server = createServer((request, response) => {
    // '/gone' sends a valid PNG as well, so its status alone can make it fail.
    const [type, body] =
      request.url === '/film' ? ['video/mp4', 'film'] : ['image/png', Buffer.from(png, 'base64')]
    response.writeHead(request.url === '/gone' ? 404 : 200, { 'content-type': type }).end(body)
  })
  let site: string
  beforeAll(async () => {
    // Port 0 lets the system pick a free one, which is known only once the server listens.
    await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
    site = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
  })
  afterAll(() => server.close())

  it('gives remote pictures, data URIs and files as data URIs of their real type', async () => {
    const expected = prefixBase64Uri(png, 'image/png')
    // The name says JPEG but the content-type header says PNG, and the header wins.
    const remote = await getBase64FromImageUriNative({ uri: `${site}/logo.jpg` })
    // The claimed JPEG type is ignored: a saved data URI carries no mimetype, so the bytes decide.
    const embedded = await getBase64FromImageUriNative({ uri: prefixBase64Uri(png, 'image/jpeg') })
    // Reads the file written by the call before. It stays in place, and again only its bytes tell
    // the type.
    const file = await getBase64FromImageUriNative({ uri: embedded?.nativeUri ?? '' })
    expect([remote, embedded, file].map((picture) => picture?.base64Uri)).toEqual([
      expected,
      expected,
      expected,
    ])
    expect(await getBase64ImageFromUrl(`${site}/logo`)).toBe(expected)
  })

  it('refuses films by name and takes no error page for a picture', async () => {
    await expect(getBase64FromImageUriNative({ uri: `${site}/film` })).rejects.toMatchObject({
      message: 'HomeScreenNotSupportFormat',
      info: { token: 'MP4' },
    })
    // The same 404 ends in two ways: the native reader logs it and gives undefined, while
    // getBase64ImageFromUrl lets the error through with the status in its message.
    expect(await getBase64FromImageUriNative({ uri: `${site}/gone` })).toBeUndefined()
    await expect(getBase64ImageFromUrl(`${site}/gone`)).rejects.toThrow('404')
  })
})

describe('resizeImage', () => {
  // First row: scale 2 enlarges, so the 1.02 margin applies and 240 becomes 489.6, rounded up to
  // 490; (490 - 480) / 2 cuts 5 on the left. Second row: the larger ratio 128 / 1280 gives 128 x
  // 128 without a margin, and (128 - 64) / 2 cuts 32 at the top.
  it.each([
    [{ width: 240, height: 400 }, { width: 480, height: 800 }, { width: 490, height: 816 }, [5, 8]],
    [{ width: 1280, height: 1280 }, { width: 128, height: 64 }, { width: 128, height: 128 }, [0, 32]],
  ])('covers the target from %j to %j', (origin, target, resized, [left, top]) => {
    expect(planResize({ origin, target })).toMatchObject({ resized, crop: { left, top, ...target } })
  })

  /** Left half black, right half light grey. */
  async function createPicture({ width, height }: { width: number; height: number }) {
    // Four values make a point, the fourth being its opacity. i / 4 modulo the width is the
    // column; the fractions of green and blue don't move a point across the middle as long as the
    // width is even.
    const data = new Uint8ClampedArray(width * height * 4).map((_, i) =>
      i % 4 === 3 ? 255 : (i / 4) % width < width / 2 ? 0 : 192,
    )
    const bytes = await platform.images.encode({ raster: { width, height, data }, type: 'image/png' })
    return prefixBase64Uri(bytesHelpers.bytesToText(bytes, 'base64'), 'image/png')
  }
  const decode = ({ hex }: { hex: string }) =>
    platform.images.decode({ bytes: new Uint8Array(bytesHelpers.hexToBytes(hex)) })

  it('measures, crops the middle and keeps shades as a pattern on a screen without them', async () => {
    const uri = await createPicture({ width: 64, height: 64 })
    // Origins of 0 make resizeImage measure the file. 64 x 64 is then halved to 32 x 32, and 8
    // rows go at the top and at the bottom.
    const picture = { uri, width: 32, height: 16, originW: 0, originH: 0 }
    const result = await resizeImage({ ...picture, isMonochrome: true })
    expect(result).toMatchObject({ width: 32, height: 16 })
    const { data } = await decode(result)
    const reds = [...data].filter((_, i) => i % 4 === 0)
    expect(new Set(reds)).toEqual(new Set([0, 255]))
    // Half the points are 0 and half 192, so the mean should stay near 96. A plain threshold would
    // turn all the grey white and give about 127.
    const light = reds.reduce((sum, red) => sum + red, 0) / reds.length
    expect(light).toBeGreaterThan(90)
    expect(light).toBeLessThan(102)
  })

  it('paints the corners alone', async () => {
    const uri = await createPicture({ width: 20, height: 20 })
    // Origin and target are equal, so nothing is scaled or cropped: columns 0 to 9 stay black and
    // 10 to 19 grey.
    const size = { width: 20, height: 20, originW: 20, originH: 20 }
    const { data } = await decode(
      await resizeImage({ uri, ...size, cornerRadius: 6, cornerBackgroundColor: '#ff0000' }),
    )
    const at = (x: number, y: number) => [...data.subarray((y * 20 + x) * 4, (y * 20 + x) * 4 + 3)]
    // Two opposite corners take the background colour, while points halfway down the left and
    // right edges keep their own.
    expect([at(0, 0), at(19, 19), at(0, 10), at(19, 10)]).toEqual([
      [255, 0, 0],
      [255, 0, 0],
      [0, 0, 0],
      [192, 192, 192],
    ])
  })

  it('is empty for a file that is no picture', async () => {
    // Three zero bytes are no picture. With origins of 0 they have to be measured, and that
    // failure is what resizeImage turns into an empty result.
    const uri = prefixBase64Uri('AAAA', 'image/png')
    expect(await resizeImage({ uri, width: 9, height: 9, originW: 0, originH: 0 })).toMatchObject({
      uri: '',
      hex: '',
    })
  })
})
