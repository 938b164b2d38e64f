import type { Size } from '../../ports/images'

/** For the frame that draws. */
export type DrawingQuestion = { picture: Blob; /** What the picture has to cover. */ size?: Size }

/** Its pixels as an address, and the drawing's own size. Nothing for what is no drawing. */
export type Drawn = Size & { src: string }
