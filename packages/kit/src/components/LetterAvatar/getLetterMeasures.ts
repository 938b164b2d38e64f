import { getTokenValue, type SizeToken } from '@components/index'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'

type LetterMeasures = { width: number; fontSize: number; lineHeight: number }

/** Line heights that set a capital in the middle, fitted to measured ones. */
const fitLineHeight = (size: number) =>
  Math.round(
    -19.7066004937894 +
      4.22374087403456 * size -
      0.118638455363439 * size ** 2 +
      0.00138657758442369 * size ** 3,
  )

export const getLetterMeasures = memoize(
  (size: SizeToken | number): LetterMeasures => {
    const width = typeof size === 'number' ? size : getTokenValue(size)
    const fontSize = Math.round(width / 1.6667)
    return { width, fontSize, lineHeight: fitLineHeight(fontSize) }
  },
  { maxAge: getTimeDurationMs({ minute: 10 }), key: String },
)
