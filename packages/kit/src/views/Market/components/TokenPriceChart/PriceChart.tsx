/*
 * Puts a row with price and time above the line and links the two: ChartView reports the point
 * that is pointed at, and the row shows it until the pointer leaves. After that, the last entry of
 * data counts again.
 */
import { useState, type ReactNode } from 'react'
import { Stack, XStack } from '@components/index'
import { formatDate } from '@shared/helpers/formatDate'
import type { MarketChartPoint } from '@shared/types/marketCoin'
import { ChartView } from './ChartView'
import type { HoverPoint } from './ChartWrapper'
import { PriceLabel } from './PriceLabel'

type PriceChartProps = {
  height: number
  isFetching: boolean
  data: readonly MarketChartPoint[]
  /** Stands beside the price. */
  children?: ReactNode
}

/**
 * Taken off the line's height, so that row and line together fill the given one: 300 leaves 252.
 */
const labelHeight = 48

/** The line, under the price at the point that is pointed at: the last one until then. */
export function PriceChart({ height, isFetching, data, children }: PriceChartProps) {
  const [hovered, setHovered] = useState<HoverPoint>()
  // Without data, time 0 becomes an empty text and the null price tells PriceLabel to hide the
  // time.
  const [time, price] = data.at(-1) ?? [0, null]
  const shown = hovered ?? { time, price }
  return (
    <Stack height={height}>
      <XStack height={labelHeight} px="$5" alignItems="center" justifyContent="space-between">
        <PriceLabel
          price={shown.price}
          time={shown.time ? formatDate(shown.time, { hideSeconds: true }) : ''}
          opacity={isFetching ? 0 : 1}
        />
        {children}
      </XStack>
      <ChartView data={data} height={height - labelHeight} isFetching={isFetching} onHover={setHovered} />
    </Stack>
  )
}
