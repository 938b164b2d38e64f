import { groupDigits } from './groupDigits'
import { toDecimal } from './toDecimal'

/** With all digits that it is given. */
export const writePercent = (percent: string | number): string =>
  `${groupDigits(typeof percent === 'number' ? toDecimal(percent).toFixed() : percent)}%`
