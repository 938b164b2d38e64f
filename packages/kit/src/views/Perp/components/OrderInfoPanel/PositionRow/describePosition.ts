/*
 * Turns a raw position into the texts, signs and colors that its row shows, so that the layouts
 * only place them. The signed size yields both the side and the bare size, and describeGain treats
 * profit and funding alike once the funding's sign is turned around. It reads nothing but its
 * argument, which lets PositionRow keep the result for as long as the item is the same.
 */
import type { ColorValue } from '@components/index'
import type { PerpsPosition } from '@kit/states/jotai/contexts/perps'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { numberFormat } from '@shared/numbers/numberFormat'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { PerpsSide } from '@shared/perps/positions'
import { describeGain } from '../describeGain'
import { formatPrice } from '../formatPrice'

const formatMoney = (amount: string) =>
  numberFormat(amount, { formatter: 'value', formatterOptions: { currency: '$' } })

/** What the exchange counts as paid is a loss. */
const describeFunding = (paid: string) => describeGain(toDecimal(paid).negated())

/**
 * Taken from the function's result, so a field added or renamed there reaches PositionRowProps and
 * both layouts without a second declaration.
 */
export type PositionFigures = ReturnType<typeof describePosition>

/** A position's figures as its row shows them. */
export function describePosition({ position }: PerpsPosition) {
  const { coin, szi, leverage, entryPx, liquidationPx, cumFunding } = position
  const size = toDecimal(szi)
  // The sign of szi carries the side: "-2.5" is a short of size 2.5. A size of zero would count as
  // long.
  const side: PerpsSide = size.lt(0) ? 'short' : 'long'
  const assetColor: ColorValue = side === 'long' ? '$green11' : '$red11'
  const profit = describeGain(position.unrealizedPnl)
  // Funding is given as what was paid, so "1.5" is described as a gain of -1.5, and "-1.5" as a
  // gain of 1.5.
  const sinceOpen = describeFunding(cumFunding.sinceOpen)
  const allTime = describeFunding(cumFunding.allTime)
  const sinceChange = describeFunding(cumFunding.sinceChange)
  // size is returned as a string, not a decimal object, so that an unchanged size compares as
  // equal in memos and hook dependencies. returnOnEquity is a fraction: 0.125 becomes 12.5 before
  // it is formatted as a percentage. That percentage gets its sign from the formatter, while
  // profit and funding return theirs as separate fields.
  return {
    coin,
    side,
    size: size.abs().toFixed(),
    isIsolatedMode: leverage.type === 'isolated',
    assetInfo: { assetSymbol: coin, assetColor, leverage: leverage.value },
    sizeInfo: {
      sizeFormatted: formatWholeAmount(size.abs().toFixed()),
      valueFormatted: formatMoney(position.positionValue),
    },
    priceInfo: {
      entryPriceFormatted: formatPrice(entryPx),
      /** Missing where no price would close it. */
      liquidationPriceFormatted: liquidationPx === null ? undefined : formatPrice(liquidationPx),
    },
    otherInfo: {
      marginFormatted: formatMoney(position.marginUsed),
      profitPlusOrMinus: profit.plusOrMinus,
      profitFormatted: profit.formatted,
      profitColor: profit.color,
      profitPercent: numberFormat(toDecimal(position.returnOnEquity).times(100).toFixed(), {
        formatter: 'priceChange',
        formatterOptions: { showPlusMinusSigns: true },
      }),
      fundingSinceOpenPlusOrMinus: sinceOpen.plusOrMinus,
      fundingSinceOpenFormatted: sinceOpen.formatted,
      fundingSinceOpenColor: sinceOpen.color,
      fundingAllPlusOrMinus: allTime.plusOrMinus,
      fundingAllTimeFormatted: allTime.formatted,
      fundingAllTimeColor: allTime.color,
      fundingSinceChangePlusOrMinus: sinceChange.plusOrMinus,
      fundingSinceChangeFormatted: sinceChange.formatted,
      fundingSinceChangeColor: sinceChange.color,
    },
  }
}
