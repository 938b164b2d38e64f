/** What the user can come back to. */
type Step = {
  url: string
  /** The page that showed it, and which of that page's places it is. */
  page: string
  place: number
  /** The site led on from there by itself, and would do so again. */
  isPassing?: boolean
}

/** What a tab has shown, and where in it the user is. */
export type Steps = { list: readonly Step[]; index: number }

export const noSteps: Steps = { list: [], index: -1 }

/** A site can make any number of them. */
const mostSteps = 50

export const replaceStep = ({ list }: Steps, { index, ...step }: Step & { index: number }): Steps => ({
  list: list.with(index, step),
  index,
})

/** What lay ahead is gone. */
export const addStep = (
  { list, index }: Steps,
  { isByUser, ...step }: Step & { isByUser: boolean },
): Steps => {
  const before = list.slice(0, index + 1)
  const last = before.at(-1)
  if (last && !isByUser) before[index] = { ...last, isPassing: true }
  const next = [...before, step].slice(-mostSteps)
  return { list: next, index: next.length - 1 }
}

/** Where Back or Forward leads. */
export const findStep = ({ list, index }: Steps, direction: 1 | -1): number | undefined => {
  let next = index + direction
  while (list[next]?.isPassing) next += direction
  return list[next] && next
}
