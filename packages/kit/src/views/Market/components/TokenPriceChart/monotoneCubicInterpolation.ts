export type ChartPoint = { x: number; y: number }

/** The slope at each point with which the curve between two of them never leaves their range. */
const measureSlopes = (points: readonly ChartPoint[]): number[] => {
  const steps = points.slice(1).map(({ x, y }, at) => (y - points[at].y) / (x - points[at].x))
  const slopes = points.map((_, at) => {
    const [before, after] = [steps[at - 1] ?? steps[at], steps[at] ?? steps[at - 1]]
    return before * after <= 0 ? 0 : (before + after) / 2
  })
  for (const [at, step] of steps.entries()) {
    const size = Math.hypot(slopes[at], slopes[at + 1]) / Math.abs(step || 1)
    if (size <= 3) continue
    slopes[at] *= 3 / size
    slopes[at + 1] *= 3 / size
  }
  return slopes
}

/**
 * As many points as asked for on a smooth curve through the given ones, whose times rise. The highest and the lowest
 * one stay, each in place of its nearest neighbour.
 */
export const monotoneCubicInterpolation = ({
  data,
  range,
  includeExtremes = false,
}: {
  data: readonly ChartPoint[]
  range: number
  includeExtremes?: boolean
}): ChartPoint[] => {
  const slopes = measureSlopes(data)
  const first = data[0].x
  const width = data[data.length - 1].x - first
  let at = 0
  const points = Array.from({ length: range }, (_, index): ChartPoint => {
    const x = first + (width * index) / (range - 1)
    while (at < data.length - 2 && data[at + 1].x < x) at += 1
    const [from, to] = [data[at], data[at + 1]]
    const length = to.x - from.x
    const t = Math.min((x - from.x) / length, 1)
    const rest = 1 - t
    const y =
      from.y * (1 + 2 * t) * rest ** 2 +
      to.y * t ** 2 * (3 - 2 * t) +
      length * (slopes[at] * t * rest ** 2 - slopes[at + 1] * t ** 2 * rest)
    return { x, y }
  })
  if (!includeExtremes) return points
  const sorted = data.toSorted((a, b) => a.y - b.y)
  for (const extreme of [sorted[0], sorted[sorted.length - 1]]) {
    points[Math.round(((extreme.x - first) / width) * (range - 1))] = extreme
  }
  return points
}
