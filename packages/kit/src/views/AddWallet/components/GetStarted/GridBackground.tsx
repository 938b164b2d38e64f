import { memo, useId } from 'react'
import { Stack, type ColorValue, type StackProps } from '@components/index'

type GridBackgroundProps = Omit<StackProps, 'children'> & {
  /** The side of a cell, in points. */
  gridSize: number
  lineColor: ColorValue
}

/** Two of its lines always cross in the middle, where `GridItem` measures from. */
export const GridBackground = memo(function GridBackground({
  gridSize,
  lineColor,
  ...props
}: GridBackgroundProps) {
  const id = useId()
  return (
    <Stack aria-hidden position="absolute" inset={0} pointerEvents="none" {...props}>
      <svg width="100%" height="100%">
        <pattern id={id} x="50%" y="50%" width={gridSize} height={gridSize} patternUnits="userSpaceOnUse">
          <path d={`M0 0H${gridSize}M0 0V${gridSize}`} style={{ stroke: lineColor }} />
        </pattern>
        <rect width="100%" height="100%" fill={`url(#${id})`} />
      </svg>
    </Stack>
  )
})
