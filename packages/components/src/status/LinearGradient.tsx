import type { StackProps } from '../primitives/createStack'
import { Stack } from '../primitives/stacks'
import { readColorToken } from '../style/colorTokens'

type Point = { x: number; y: number } | readonly [x: number, y: number]

type LinearGradientProps = StackProps & {
  /** Colour values, or the names of tokens with or without their `$`. */
  colors: readonly string[]
  /** In parts of the box, from its upper left corner. */
  start?: Point
  end?: Point
}

const readColor = (color: string) => readColorToken(color.startsWith('$') ? color : `$${color}`) ?? color
const readPoint = (point: Point) => ('x' in point ? [point.x, point.y] : point)

export function LinearGradient({ colors, start = [0.5, 0], end = [0.5, 1], ...props }: LinearGradientProps) {
  const [fromX, fromY] = readPoint(start)
  const [toX, toY] = readPoint(end)
  const angle = Math.round((Math.atan2(toX - fromX, fromY - toY) * 180) / Math.PI)
  return (
    <Stack backgroundImage={`linear-gradient(${angle}deg, ${colors.map(readColor).join(', ')})`} {...props} />
  )
}
