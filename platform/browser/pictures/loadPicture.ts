import { longestReply, readBody } from '../../common/sendByFetch'
import { findAtHost } from './findAtHost'
import { longestDrawing, type Drawn, type Place } from './messages'

/** A photo, or a drawing by its text. */
export type Picture = {
  text?: string
  photoBytes?: number
  /** What elements show. A drawing has nothing before it is drawn. */
  src?: string
  lastDrawn?: { place: Place } & Drawn
  /** Until it is drawn for whoever asked first. */
  drawing?: Promise<void>
  cannotBeDrawn?: boolean
}

/** A list that is scrolled back shows them at once. */
const mostBytes = 50_000_000
/** As elements ask that show pictures: some servers have something else for others. */
const accept = 'image/webp,image/png,image/svg+xml,image/*;q=0.8,*/*;q=0.5'

const known = new Map<string, Picture>()
const asked = new Map<string, Promise<Picture>>()

/** As it came or was drawn last, perhaps for a smaller place. */
export const findPicture = (address: string): Picture | undefined => known.get(address)

export const forgetPicture = (address: string) => {
  URL.revokeObjectURL(known.get(address)?.src ?? '')
  known.delete(address)
}

const forgetOldest = () => {
  let bytes = 0
  for (const [address, picture] of [...known].toReversed()) {
    const { text = '', src = '', photoBytes = 0 } = picture
    bytes += address.length + text.length + src.length + photoBytes
    if (bytes > mostBytes) forgetPicture(address)
  }
}

const ask = async (address: string): Promise<Picture> => {
  const atHost = findAtHost(address)
  const options: RequestInit = { headers: { accept }, credentials: 'omit', referrerPolicy: 'no-referrer' }
  const reply = await fetch(atHost ?? address, options).catch((error: unknown) => {
    if (atHost) throw error
  })
  // Without the host: many servers let elements show their pictures, and no page read them.
  if (!reply) return { src: address }
  if (!reply.ok) throw new Error('There is no picture')
  const type = reply.headers.get('content-type') ?? ''
  const isDrawing = /svg/i.test(type)
  // Nobody sees a film here, and each is long.
  const most = /^(?:video|audio)\//i.test(type) ? 0 : isDrawing ? longestDrawing : longestReply
  // The host has ended it, which takes less time.
  const whole = atHost ? reply : new Response(await readBody(reply, most))
  if (isDrawing) return { text: await whole.text() }
  const blob = await whole.blob()
  if (blob.size === 0) throw new Error('The picture is empty')
  // Elements tell all kinds but drawings by their first bytes, whatever they are called.
  return { src: URL.createObjectURL(blob.slice(0, blob.size, 'image/png')), photoBytes: blob.size }
}

/** Asks for a picture once, whatever it is and however many show it. */
export const loadPicture = (address: string): Promise<Picture> => {
  const before = known.get(address)
  if (before) return Promise.resolve(before)
  const load = async () => {
    try {
      const picture = await ask(address)
      known.set(address, picture)
      forgetOldest()
      return picture
    } finally {
      asked.delete(address)
    }
  }
  const asking = asked.get(address) ?? load()
  asked.set(address, asking)
  return asking
}
