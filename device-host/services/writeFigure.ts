import BigNumber from 'bignumber.js'
import { findFigureSigns } from '@shared/numbers/findFigureSigns'
import type { CallContext } from './Service'

/** Whom a text is for. */
export type Reader = Pick<CallContext, 'locale' | 'figureLocale'>

/** For people to read. What the app reads keeps its point. */
export const writeFigure = (
  figure: BigNumber,
  { locale = 'en-US', figureLocale = locale }: Reader,
  digits = figure.decimalPlaces() ?? 0,
): string => {
  const { group: groupSeparator, decimal: decimalSeparator } = findFigureSigns(figureLocale)
  return figure.toFormat(digits, BigNumber.ROUND_HALF_UP, { groupSize: 3, groupSeparator, decimalSeparator })
}
