import type { DrawingQuestion, Drawn } from './messages'

/** Drawings name any size. */
const longestSide = 2048
/** Whatever fades in is there by then. */
const secondsIn = 1.5

const load = (src: string) =>
  new Promise<HTMLImageElement>((resolve, reject) => {
    const image = new Image()
    // Where nobody looks, `decode` takes a second.
    image.addEventListener('load', () => resolve(image))
    image.addEventListener('error', reject)
    image.src = src
  })

const toAddress = (picture: Blob) =>
  new Promise<string>((resolve) => {
    const reader = new FileReader()
    reader.addEventListener('load', () => resolve(String(reader.result)))
    reader.readAsDataURL(picture)
  })

const readSeconds = (text: string | null): number => {
  const [, amount, unit] = /^\s*([\d.]+)\s*(m?s)?\s*$/.exec(text ?? '') ?? []
  return Number(amount) / (unit === 'ms' ? 1000 : 1)
}

/** A drawing that moves, as it is after a moment: at first, much of it may still be out of sight. */
const skipStart = (text: string): Blob => {
  const drawing = new DOMParser().parseFromString(text, 'image/svg+xml')
  for (const move of drawing.querySelectorAll('animate, animateMotion, animateTransform, set')) {
    const begin = readSeconds(move.getAttribute('begin') ?? '0s')
    // What ends before the drawing is there leaves no trace.
    const longest = readSeconds(move.getAttribute('dur')) - 0.001
    const seconds = Math.max(begin - secondsIn, Number.isNaN(longest) ? -Infinity : -longest)
    if (!Number.isNaN(begin)) move.setAttribute('begin', `${seconds}s`)
  }
  const style = drawing.createElementNS('http://www.w3.org/2000/svg', 'style')
  style.textContent = `*{animation-delay:-${secondsIn}s!important}`
  drawing.documentElement.append(style)
  return new Blob([new XMLSerializer().serializeToString(drawing)], { type: 'image/svg+xml' })
}

const draw = async ({ picture, size }: DrawingQuestion): Promise<Drawn> => {
  const text = await picture.text()
  const isMoving = /<(?:[\w-]+:)?(?:animate|set\b)|@(?:-webkit-)?keyframes/.test(text)
  const image = await load(await toAddress(isMoving ? skipStart(text) : picture))
  // Some browsers know no size of a drawing that names none.
  const width = image.naturalWidth || 300
  const height = image.naturalHeight || 150
  const wanted = Math.max((size?.width ?? 0) / width, (size?.height ?? 0) / height)
  const scale = Math.min(wanted || 1, longestSide / Math.max(width, height))
  const canvas = document.createElement('canvas')
  canvas.width = Math.max(1, Math.round(width * scale))
  canvas.height = Math.max(1, Math.round(height * scale))
  canvas.getContext('2d', { willReadFrequently: true })?.drawImage(image, 0, 0, canvas.width, canvas.height)
  // Where nobody looks, `toBlob` takes a second.
  return { src: canvas.toDataURL(), width, height }
}

addEventListener('message', ({ data, source, ports: [port] }: MessageEvent<DrawingQuestion>) => {
  // Sites in other frames reach this one, too.
  if (source !== parent) return
  draw(data).then(
    (drawn) => port.postMessage(drawn),
    () => port.postMessage(undefined),
  )
})
// The time that a drawing has counts from here.
parent.postMessage('there', '*')
