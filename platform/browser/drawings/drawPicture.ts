import { getHostGreeting } from '../hostGreeting'
import { knowsOwnNames } from '../pictureServer'
import { drawInFrame, TimeIsOver } from './drawInFrame'
import type { DrawingQuestion, Drawn } from './messages'

/** Of the second one, the machine may have been busy or the page put aside the first time. */
const limitsMs = [1000, 4000]

/** On phones, browsers keep all frames in the page's own process. */
const canDraw = () =>
  Boolean(getHostGreeting()) && knowsOwnNames() && !navigator.userAgent.includes('Android')

/** Those of the first try go first. */
const waiting: (() => Promise<void>)[][] = limitsMs.map(() => [])
let isBusy = false

const goOn = async () => {
  if (isBusy) return
  isBusy = true
  const findNext = () => waiting.find(({ length }) => length > 0)?.shift()
  for (let next = findNext(); next; next = findNext()) await next()
  isBusy = false
}

/** One at a time: each would be judged by what the others take. */
const inTurn = <T>(attempt: number, work: () => Promise<T>): Promise<T> =>
  new Promise((resolve, reject) => {
    waiting[attempt].push(() => work().then(resolve, reject))
    void goOn()
  })

/** The pixels of a stranger's drawing. Fails for what is none, and for what never ends. */
export const drawPicture = async ({
  findKnown,
  isWanted = () => true,
  ...question
}: DrawingQuestion & {
  /** It may be there by the time that its turn comes. */
  findKnown?: () => Drawn | undefined
  /** Or out of sight, in a list that is scrolled through. */
  isWanted?: () => boolean
}): Promise<Drawn> => {
  if (!canDraw()) throw new Error('This browser has no place to draw it')
  const draw = async (attempt = 0): Promise<Drawn | undefined> => {
    try {
      return await inTurn(
        attempt,
        async () => findKnown?.() ?? (isWanted() ? drawInFrame(question, limitsMs[attempt]) : undefined),
      )
    } catch (error) {
      if (error instanceof TimeIsOver && attempt + 1 < limitsMs.length) return draw(attempt + 1)
      throw error
    }
  }
  const drawn = await draw()
  if (!drawn) throw new Error('Not a drawing that can be shown')
  return drawn
}
