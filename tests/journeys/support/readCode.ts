import readQRCode from 'jsqr'
import type { Locator, Page } from 'playwright-core'

/** How large a PNG is, and what the code in it says. */
export const readPicture = async ({ page, picture }: { page: Page; picture: Buffer }) => {
  const { pixels, width, height } = await page.evaluate(async (png) => {
    const bytes = Uint8Array.from(atob(png), (letter) => letter.charCodeAt(0))
    const bitmap = await createImageBitmap(new Blob([bytes], { type: 'image/png' }))
    const drawing = new OffscreenCanvas(bitmap.width, bitmap.height).getContext('2d')
    drawing?.drawImage(bitmap, 0, 0)
    const image = drawing?.getImageData(0, 0, bitmap.width, bitmap.height)
    return { pixels: [...(image?.data ?? [])], width: bitmap.width, height: bitmap.height }
  }, picture.toString('base64'))
  return { width, height, text: readQRCode(Uint8ClampedArray.from(pixels), width, height)?.data }
}

/** What a camera reads from a code on the page. */
export const readCode = async ({ page, code }: { page: Page; code: Locator }): Promise<string | undefined> =>
  (await readPicture({ page, picture: await code.screenshot({ scale: 'css' }) })).text
