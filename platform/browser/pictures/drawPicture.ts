import { CannotBeDrawn, drawInTurn } from './drawInTurn'
import type { Picture } from './loadPicture'
import type { Place } from './messages'

/** A picture for a larger place does for a smaller one. */
const fits = ({ lastDrawn }: Picture, place: Place): boolean => {
  if (!lastDrawn) return false
  const { place: last, isThemed, isElastic } = lastDrawn
  if (isThemed && last.isDark !== place.isDark) return false
  if (isElastic && last.width * place.height !== last.height * place.width) return false
  const scale = last.density / place.density
  return last.width * scale >= place.width && last.height * scale >= place.height
}

const draw = async (picture: Picture, text: string, place: Place, isWanted: () => boolean) => {
  try {
    const drawn = await drawInTurn({ text, place }, isWanted)
    if (!drawn) return
    picture.src = drawn.src
    picture.lastDrawn = { place, ...drawn }
  } catch (error) {
    picture.cannotBeDrawn = error instanceof CannotBeDrawn
    throw error
  } finally {
    picture.drawing = undefined
  }
}

/** Sees to it that a picture can be shown in a place. Only strangers' drawings have to be drawn. */
export const drawPicture = async (
  picture: Picture,
  findPlace: () => Place,
  isWanted: () => boolean = () => true,
): Promise<void> => {
  const { text } = picture
  if (text === undefined) return
  // A list may show one of them in each row.
  while (picture.drawing) await picture.drawing.catch(() => undefined)
  if (picture.cannotBeDrawn) throw new CannotBeDrawn('It was tried before')
  if (!isWanted()) return
  const place = findPlace()
  if (fits(picture, place)) return
  picture.drawing = draw(picture, text, place, isWanted)
  await picture.drawing
}
