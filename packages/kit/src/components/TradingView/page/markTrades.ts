import type { KLineData } from 'klinecharts'
import { EMarksUpdateOperationEnum, type MarksUpdate, type TradeMark } from './chartMessages'

/** What an update makes of the marks that are shown. */
export const updateMarks = (
  shown: readonly TradeMark[],
  { operation, marks }: MarksUpdate,
): readonly TradeMark[] => {
  if (operation === EMarksUpdateOperationEnum.CLEAR) return []
  if (operation === EMarksUpdateOperationEnum.REPLACE) return marks
  const ids = new Set(marks.map(({ id }) => id))
  return [...shown.filter(({ id }) => !ids.has(id)), ...marks]
}

export type TradedSides = { buy?: true; sell?: true }

/** For each candle, whether the user bought or sold while it lasted. Older trades than the first one are left out. */
export const markTrades = (
  candles: readonly KLineData[],
  marks: readonly TradeMark[],
): readonly TradedSides[] => {
  const sides = candles.map((): TradedSides => ({}))
  let at = -1
  for (const { time, side } of marks.toSorted((a, b) => a.time - b.time)) {
    while (at + 1 < candles.length && candles[at + 1].timestamp <= time * 1000) at += 1
    if (at >= 0) sides[at][side] = true
  }
  return sides
}
