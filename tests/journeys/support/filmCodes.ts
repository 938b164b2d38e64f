/*
 * Turns texts into an uncompressed film of QR codes, one frame each. `drawCode` paints the
 * brightness of a frame, and `filmCodes` adds the headers and the colour planes.
 */
import { writeFile } from 'node:fs/promises'
import { generateMatrix } from '@components/qrCode/generateMatrix'

const [width, height] = [640, 480]
const quietZone = 4

function drawCode(text: string): Uint8Array {
  const matrix = generateMatrix(text, 'M')
  const modules = matrix.length + 2 * quietZone
  const picture = new Uint8Array(width * height).fill(255)
  // A code of 25 modules has 33 with its quiet zone, so 14 pixels each and 462 in all. It starts
  // at left 89 + 56 = 145 and top 9 + 56 = 65.
  const size = Math.floor(height / modules)
  const [left, top] = [width, height].map(
    (side) => Math.floor((side - size * modules) / 2) + quietZone * size,
  )
  matrix.forEach((row, y) =>
    row.forEach((module, x) => {
      if (!module) return
      for (let line = top + y * size; line < top + (y + 1) * size; line++) {
        picture.fill(0, line * width + left + x * size, line * width + left + (x + 1) * size)
      }
    }),
  )
  return picture
}

/** Writes a film that Chromium takes for what its camera sees: one code after the other, over and over. */
export const filmCodes = async ({
  file,
  texts,
  perSecond = 15,
}: {
  file: string
  texts: string[]
  perSecond?: number
}): Promise<void> => {
  // In 4:2:0 both colour planes together take half a byte per pixel, here 153,600 bytes. 128 means
  // no colour, so all frames can share them.
  const colours = new Uint8Array((width * height) / 2).fill(128)
  const frames = texts.flatMap((text) => [Buffer.from('FRAME\n'), drawCode(text), colours])
  const head = Buffer.from(`YUV4MPEG2 W${width} H${height} F${perSecond}:1 Ip A1:1 C420jpeg\n`)
  await writeFile(file, Buffer.concat([head, ...frames]))
}
