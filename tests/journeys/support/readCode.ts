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
    // Millions of numbers take the driver a minute on a busy machine.
    const reader = new FileReader()
    reader.readAsDataURL(new Blob([image?.data ?? '']))
    await new Promise((resolve) => (reader.onload = resolve))
    return { pixels: String(reader.result), width: bitmap.width, height: bitmap.height }
  }, picture.toString('base64'))
  const data = Uint8ClampedArray.from(Buffer.from(pixels.slice(pixels.indexOf(',') + 1), 'base64'))
  return { width, height, text: readQRCode(data, width, height)?.data }
}

/** What a camera reads from a code on the page. */
export const readCode = async ({ page, code }: { page: Page; code: Locator }): Promise<string | undefined> =>
  (await readPicture({ page, picture: await code.screenshot({ scale: 'css' }) })).text
