import { decodeQR } from 'qr/decode.js'
import type { CodeRequest } from './CodeRequest'

/** A small code in a large photo is lost in the first size, noise hides a large one in the second. */
const photoSides = [1600, 5000]
const photoLimits = { effort: 8, timeLimit: 1000 }

function readPixels(picture: ImageBitmap, longestSide = Infinity): ImageData | undefined {
  const scale = Math.min(1, longestSide / Math.max(picture.width, picture.height))
  const [width, height] = [picture.width, picture.height].map((side) => Math.round(side * scale))
  const context = new OffscreenCanvas(width, height).getContext('2d', { willReadFrequently: true })
  if (!context) return undefined
  // Pictures of codes may have nothing around their dots.
  context.fillStyle = 'white'
  context.fillRect(0, 0, width, height)
  context.drawImage(picture, 0, 0, width, height)
  return context.getImageData(0, 0, width, height)
}

function decode(pixels: ImageData | undefined, limits = {}): string | undefined {
  try {
    return pixels && decodeQR(pixels, limits)
  } catch {
    return undefined
  }
}

function readCode({ picture, isPhoto }: CodeRequest): string | undefined {
  if (!isPhoto) return decode(readPixels(picture))
  for (const side of photoSides) {
    const text = decode(readPixels(picture, side), photoLimits)
    if (text) return text
  }
  return undefined
}

addEventListener('message', ({ data, ports }: MessageEvent<CodeRequest>) => {
  const text = readCode(data)
  data.picture.close()
  ports[0].postMessage(text)
})
