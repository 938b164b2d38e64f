import type { Raster } from '@platform/ports/images'
import { prefixBase64Uri } from './dataUris'
import { redrawBase64Image } from './redrawBase64Image'

/** Right, below left, below and below right of a pixel: who takes which share of its error. */
const shares = [
  [1, 0, 7 / 16],
  [-1, 1, 3 / 16],
  [0, 1, 5 / 16],
  [1, 1, 1 / 16],
] as const

/** Each pixel hands what it lost or won in brightness to its neighbours, so that shades survive as patterns. */
function drawInBlackAndWhite({ width, height, data }: Raster): void {
  const light = new Float32Array(width * height)
  for (let i = 0; i < light.length; i += 1) {
    const [red = 0, green = 0, blue = 0] = data.subarray(i * 4, i * 4 + 3)
    light[i] = 0.299 * red + 0.587 * green + 0.114 * blue
  }
  for (let y = 0; y < height; y += 1) {
    for (let x = 0; x < width; x += 1) {
      const i = y * width + x
      const wanted = light[i] ?? 0
      const drawn = wanted < 128 ? 0 : 255
      data.fill(drawn, i * 4, i * 4 + 3)
      for (const [right, down, share] of shares) {
        if (x + right < 0 || x + right >= width || y + down >= height) continue
        const neighbour = i + down * width + right
        light[neighbour] = (light[neighbour] ?? 0) + (wanted - drawn) * share
      }
    }
  }
}

/** A data URI of the picture as a screen without shades shows it. */
export async function convertToBlackAndWhiteImageBase64(base64: string, type: 'image/png'): Promise<string> {
  return prefixBase64Uri(await redrawBase64Image({ base64, type, draw: drawInBlackAndWhite }), type)
}
