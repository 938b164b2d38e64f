/*
 * Gives strangers' drawings as finished pictures and keeps them in memory by address, each with
 * the size it was asked for. A kept one is used again if it covers the new size; otherwise the
 * drawing is loaded and drawn anew. The map and the count of letters change only together, in
 * `keep` and `forget`.
 */
import { drawingPath } from '../../ports/hostProtocol'
import type { Size } from '../../ports/images'
import { findByOwnName } from '../pictureServer'
import { TimeIsOver } from './drawInFrame'
import { drawPicture } from './drawPicture'
import type { Drawn } from './messages'

/** Of pictures and their addresses. A list that is scrolled back shows them at once. */
const mostLetters = 50_000_000

/** What never ends has no picture. */
type Known = { size: Size; drawn?: Drawn }

const known = new Map<string, Known>()
let letters = 0

const forget = (address: string) => {
  const picture = known.get(address)
  if (!picture) return
  known.delete(address)
  letters -= address.length + (picture.drawn?.src.length ?? 0)
}
/**
 * Forgetting first keeps an address from being counted twice and moves it to the end of the map,
 * whose order is that of insertion. The oldest are then dropped until the rest fits.
 */
const keep = (address: string, picture: Known) => {
  forget(address)
  known.set(address, picture)
  letters += address.length + (picture.drawn?.src.length ?? 0)
  for (const oldest of known.keys()) {
    if (letters <= mostLetters) break
    forget(oldest)
  }
}

/** As it was drawn last, perhaps for a smaller place. */
export const findDrawn = (address: string): string | undefined => known.get(address)?.drawn?.src

/**
 * Both sides have to fit: one kept for 200 × 100 serves 100 × 100, but not 100 × 150.
 */
const find = (address: string, { width, height }: Size): Known | undefined => {
  const picture = known.get(address)
  return picture && picture.size.width >= width && picture.size.height >= height ? picture : undefined
}
export const isDrawn = (address: string, size: Size): boolean => find(address, size) !== undefined

const load = async (address: string): Promise<Blob> => {
  const url = findByOwnName(address, drawingPath)
  const reply = await fetch(url ?? address)
  if (reply.status !== 200) throw new Error('No drawing')
  const picture = await reply.blob()
  return url ? new Blob([picture], { type: 'image/svg+xml' }) : picture
}

/** A stranger's drawing as a picture that covers a size. */
export const drawAddress = async ({
  address,
  size,
  isWanted,
}: {
  address: string
  size: Size
  isWanted?: () => boolean
}): Promise<Drawn> => {
  const findKnown = () => {
    const picture = find(address, size)
    if (picture && !picture.drawn) throw new Error('The drawing never ends')
    return picture?.drawn
  }
  const before = findKnown()
  if (before) return before
  try {
    const drawn = await drawPicture({ picture: await load(address), size, findKnown, isWanted })
    // If `drawPicture` gave back the kept one, keeping it again would record this size, perhaps a
    // smaller one than it covers.
    if (drawn !== findKnown()) keep(address, { size, drawn })
    return drawn
  } catch (error) {
    // An endless size covers every request, so `findKnown` fails at once for this address until it
    // is forgotten.
    if (error instanceof TimeIsOver) keep(address, { size: { width: Infinity, height: Infinity } })
    throw error
  }
}
