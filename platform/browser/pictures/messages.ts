import type { Size } from '../../ports/images'

/** Where a drawing is to be seen. Without a width or a height, the picture has to cover the other one alone. */
export type Place = Size & {
  /** Points of the screen to one of the page. */
  density: number
  /** For drawings that have a light and a dark version. */
  isDark: boolean
}

/** As it comes, and as it is drawn. */
export const longestDrawing = 4_000_000

/** For the worker that draws. */
export type DrawingQuestion = { text: string; place: Place }

export type Drawn = {
  /** A PNG, as an address that elements show at once. */
  src: string
  /** The drawing's own size. */
  size: Size
  /** It looks otherwise in the other theme. */
  isThemed: boolean
  /** It has no proportions of its own, but those of its place. */
  isElastic: boolean
}

/** What the worker needs first. It fetches nothing itself. */
export type DrawingTools = { engine: ArrayBuffer; fonts: ArrayBuffer[] }

/** Nothing for what can't be drawn. */
export type DrawingAnswer = { drawn?: Drawn; /** Its memory is full or in disorder. */ isBroken?: boolean }
