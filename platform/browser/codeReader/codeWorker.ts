/*
 * Finds the text of a QR code in the pictures that the page sends and answers through the port
 * that came with each. Frames are decoded once, straight from their own bytes where the format
 * allows it, otherwise from a canvas. Photos are drawn and tried at one size after the other until
 * a text is found.
 */
import { decodeQR, type DecodeOpts } from 'qr/decode.js'
import type { CodePicture, CodeRequest } from './CodeRequest'

/** A small code in a large photo is lost in the first size, noise hides a large one in the second. */
const photoSides = [1600, 5000]
const photoLimits = { effort: 8, timeLimit: 1000 }

/** What both the browser and the library know. */
const formats = ['I420', 'I422', 'I444', 'NV12', 'RGBA', 'RGBX', 'BGRA', 'BGRX'] as const

function draw(picture: CodePicture, longestSide = Infinity): ImageData {
  const { width: fullWidth, height: fullHeight } =
    'displayWidth' in picture ? { width: picture.displayWidth, height: picture.displayHeight } : picture
  // Only ever shrinks: 4000 × 3000 with a longest side of 1600 gives 0.4, so 1600 × 1200, while
  // 800 × 600 stays as it is.
  const scale = Math.min(1, longestSide / Math.max(fullWidth, fullHeight))
  const [width, height] = [fullWidth, fullHeight].map((side) => Math.round(side * scale))
  const context = new OffscreenCanvas(width, height).getContext('2d', { willReadFrequently: true })
  if (!context) throw new Error('No canvas to draw a picture on')
  // Pictures of codes may have nothing around their dots.
  context.fillStyle = 'white'
  context.fillRect(0, 0, width, height)
  context.drawImage(picture, 0, 0, width, height)
  return context.getImageData(0, 0, width, height)
}

function decode(picture: Parameters<typeof decodeQR>[0], options?: DecodeOpts): string | undefined {
  try {
    // The library throws where it finds no code, which is the usual case for a frame.
    return decodeQR(picture, options)
  } catch {
    return undefined
  }
}

async function readFrame(picture: CodePicture): Promise<string | undefined> {
  const format = 'format' in picture ? formats.find((name) => name === picture.format) : undefined
  if (!format || !('copyTo' in picture) || !picture.visibleRect) return decode(draw(picture))
  const { width, height } = picture.visibleRect
  const data = new Uint8Array(picture.allocationSize())
  await picture.copyTo(data)
  return decode({ width, height, data }, { format })
}

async function readCode({ picture, isPhoto }: CodeRequest): Promise<string | undefined> {
  if (!isPhoto) return readFrame(picture)
  for (const side of photoSides) {
    const text = decode(draw(picture, side), photoLimits)
    if (text) return text
  }
  return undefined
}

addEventListener('message', async ({ data, ports }: MessageEvent<CodeRequest>) => {
  // The page waits for an answer to each picture, so a failure is answered as well, as no text.
  const text = await readCode(data).catch(() => undefined)
  // Only now, as a photo may be drawn twice. The picture was transferred, so its memory is this
  // worker's to free.
  data.picture.close()
  ports[0].postMessage(text)
})
