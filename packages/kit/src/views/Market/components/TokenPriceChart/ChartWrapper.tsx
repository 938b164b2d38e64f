/*
 * Scales prices over time to an SVG, draws them as a line with a fading area beneath, and marks
 * the point nearest to the pointer. The line uses the reduced points, while the pointer is matched
 * against nativePoints, so the reported price isn't an interpolated one. Line and mark share the
 * scale taken from the drawn points.
 */
import { useId, useState, type PointerEvent } from 'react'
import { Stack } from '@components/index'
import type { ChartPoint } from './monotoneCubicInterpolation'
import type { DrawnChart } from './useChartThrottledPoints'

export type HoverPoint = { time: number; price: number }

type ChartWrapperProps = {
  data: DrawnChart
  width: number
  height: number
  lineColor: string
  isFetching: boolean
  /** Nothing when the line isn't pointed at. */
  onHover: (point?: HoverPoint) => void
}

/**
 * Leaves room above and below the line for its stroke and for the mark, whose radius is 4.
 */
const margin = 8

/** Curves that leave each point level, so that none rises above its neighbours. */
const drawLine = ([first, ...others]: readonly ChartPoint[]) => {
  let before = first
  const curves = others.map((point) => {
    const middle = (before.x + point.x) / 2
    // Both control points lie halfway in x: from (0, 10) to (100, 50) this gives C50 10 50 50 100
    // 50.
    const curve = `C${middle} ${before.y} ${middle} ${point.y} ${point.x} ${point.y}`
    before = point
    return curve
  })
  return `M${first.x} ${first.y}${curves.join('')}`
}

/** Draws a price over time, and tells which point is pointed at. */
export function ChartWrapper({ data, width, height, lineColor, isFetching, onHover }: ChartWrapperProps) {
  // SVG ids count for the whole document, so each chart needs its own gradient id.
  const shade = useId()
  const [chosen, setChosen] = useState<ChartPoint>()
  const { points, nativePoints } = data
  const prices = points.map(({ y }) => y)
  const [lowest, highest] = [Math.min(...prices), Math.max(...prices)]
  // Needs at least one drawn point, or reading x fails.
  const start = points[0].x
  const end = points[points.length - 1].x
  // SVG counts y downwards: at height 116, prices from 3 to 250 put 250 at 8 and 3 at 108. If all
  // times are equal the points are spread by index, and if all prices are equal the line runs at
  // half height.
  const place = ({ x, y }: ChartPoint, index: number, { length }: readonly unknown[]): ChartPoint => ({
    x: width * (end > start ? (x - start) / (end - start) : index / (length - 1)),
    y: highest > lowest ? margin + ((highest - y) / (highest - lowest)) * (height - 2 * margin) : height / 2,
  })
  const line = drawLine(points.map(place))
  const mark = chosen && place(chosen, 0, points)

  const follow = ({ clientX, currentTarget }: PointerEvent) => {
    // At 150 of a width of 300, times from 0 to 600 give 300. On a tie the earlier point stays, as
    // the comparison is strict.
    const time = start + ((clientX - currentTarget.getBoundingClientRect().left) / width) * (end - start)
    const nearest = nativePoints.reduce((best, point) =>
      Math.abs(point.x - time) < Math.abs(best.x - time) ? point : best,
    )
    setChosen(nearest)
    onHover({ time: nearest.x, price: nearest.y })
  }
  const leave = () => {
    setChosen(undefined)
    onHover()
  }

  // With pan-y, vertical swipes still scroll the page while sideways moves reach follow. A scroll
  // that takes over cancels the pointer, which clears the mark.
  return (
    <Stack height={height} opacity={isFetching ? 0.4 : 1} animation="quick">
      {width > 0 && (
        <svg
          aria-hidden
          width={width}
          height={height}
          style={{ touchAction: 'pan-y' }}
          onPointerDown={follow}
          onPointerMove={follow}
          onPointerLeave={leave}
          onPointerCancel={leave}
        >
          <linearGradient id={shade} x1="0" y1="0" x2="0" y2="1">
            <stop offset="0" stopColor={lineColor} stopOpacity={0.2} />
            <stop offset="1" stopColor={lineColor} stopOpacity={0} />
          </linearGradient>
          <path d={`${line}V${height}H0Z`} fill={`url(#${shade})`} />
          <path d={line} fill="none" stroke={lineColor} strokeWidth={2} />
          {mark && <circle cx={mark.x} cy={mark.y} r={4} fill={lineColor} />}
        </svg>
      )}
    </Stack>
  )
}
