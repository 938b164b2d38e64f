import { Resvg, type ResvgRenderOptions } from '@resvg/resvg-wasm'
import { longestDrawing, type DrawingQuestion, type Drawn } from './messages'
import { prepareDrawing } from './prepareDrawing'

/** Drawings name any size. */
const longestSide = 2048

const hidden = /(?<![\w-])(opacity\s*[:=]\s*["']?)0(?:\.0+)?(?![\d.])|(visibility\s*[:=]\s*["']?)hidden/
const reveal = (_: string, opacity?: string, visibility?: string) =>
  opacity ? `${opacity}1` : `${visibility}visible`

/** Books that turn their own pages have all of them hidden at first. */
const versions = [
  (text: string) => text,
  (text: string) => text.replace(hidden, reveal),
  (text: string) => text.replaceAll(new RegExp(hidden, 'g'), reveal),
]

const toAddress = (png: Uint8Array): string => {
  let bytes = ''
  for (let at = 0; at < png.length; at += 8192) bytes += String.fromCharCode(...png.subarray(at, at + 8192))
  return `data:image/png;base64,${btoa(bytes)}`
}

const render = (text: string, options: ResvgRenderOptions) => {
  const drawing = new Resvg(text, options)
  const image = drawing.render()
  const { pixels } = image
  const points = new Uint32Array(pixels.buffer, pixels.byteOffset, pixels.length / 4)
  const isPlain = points.every((point) => point === points[0])
  const result = { isPlain, isEmpty: isPlain && points[0] === 0, src: toAddress(image.asPng()) }
  image.free()
  drawing.free()
  return result
}

/** What an SVG says as a picture. Nothing for what can't be drawn whole. Only for the worker: it may take for ever. */
export const drawText = (question: DrawingQuestion, fontBuffers: Uint8Array[]): Drawn | undefined => {
  const prepared = prepareDrawing(question)
  // Some short words are longer ones there.
  if (!prepared || prepared.text.length > longestDrawing) return undefined
  const { text, size, isElastic, isThemed, background } = prepared
  const { width, height, density } = question.place
  const wanted = Math.max(width / size.width, height / size.height) || 1
  const longest = Math.max(size.width, size.height)
  const value = Math.max(1, Math.round(Math.min(longest * wanted * density, longestSide)))
  const options: ResvgRenderOptions = {
    background,
    fitTo: { mode: size.width < size.height ? 'height' : 'width', value },
    // Without this, pixel art is blurred.
    imageRendering: /image-rendering\s*[:=]\s*["']?(?:pixelated|crisp-edges)/.test(question.text) ? 1 : 0,
    font: { fontBuffers: /<(?:[\w.-]+:)?text\b/.test(text) ? fontBuffers : [], defaultFontFamily: 'Geist' },
  }
  let found: ReturnType<typeof render> | undefined
  for (const change of versions) {
    const version = change(text)
    if (found && version === text) break
    const result = render(version, options)
    if (!found || found.isEmpty || !result.isPlain) found = result
    if (!found.isPlain) break
  }
  return found && !found.isEmpty ? { src: found.src, size, isElastic, isThemed } : undefined
}
