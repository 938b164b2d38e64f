import { BigNumber } from 'bignumber.js'
import { useState } from 'react'
import { toDecimal } from '@shared/numbers/toDecimal'

type Entry = { text: string } | { percent: number }

export type SizeShare = ReturnType<typeof useSizeShare>

/** A part of a position, as a number or by its share. It begins with, and empties to, the whole position. */
export function useSizeShare({ size, szDecimals }: { size: BigNumber; szDecimals: number }) {
  const [entry, setEntry] = useState<Entry>({ percent: 100 })
  const text =
    'text' in entry
      ? entry.text
      : size.times(entry.percent).div(100).decimalPlaces(szDecimals, BigNumber.ROUND_DOWN).toFixed()
  const amount = text || size.toFixed()
  const share = toDecimal(amount).div(size).times(100).toNumber()
  return {
    text,
    amount,
    percent: 'percent' in entry ? entry.percent : Math.min(100, Math.round(share) || 0),
    isTooLarge: toDecimal(amount).gt(size),
    setText: (typed: string) => setEntry({ text: typed }),
    setPercent: (percent: number) => setEntry({ percent }),
  }
}
