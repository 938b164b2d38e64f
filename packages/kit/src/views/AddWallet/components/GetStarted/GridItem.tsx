import { memo, type ReactNode } from 'react'
import { Stack } from '@components/index'

type GridItemProps = {
  /** From the middle of the area, in units. */
  gridX: number
  gridY: number
  gridSize?: number
  /** How many cells a unit has. */
  unitSize?: number
  scale?: number
  /** In the background, and out of focus. */
  blur?: boolean
  children: ReactNode
}

/** A tile on the grid. */
export const GridItem = memo(function GridItem(props: GridItemProps) {
  const { gridX, gridY, gridSize = 40, unitSize = 2, scale = 1, blur = false, children } = props
  const unit = gridSize * unitSize
  const x = gridX * unit - unit / 2
  const y = gridY * unit - unit / 2
  return (
    <Stack
      position="absolute"
      left="50%"
      top="50%"
      width={unit}
      height={unit}
      alignItems="center"
      justifyContent="center"
      pointerEvents="none"
      transform={`translate(${x}px, ${y}px) scale(${scale})`}
    >
      <Stack
        width="$14"
        height="$14"
        alignItems="center"
        justifyContent="center"
        borderRadius="$3"
        borderWidth="$px"
        borderColor="$neutral3"
        bg="$bg"
        boxShadow="$raised"
        opacity={blur ? 0.4 : 1}
        // A blurred backdrop would repeat the icon at its edges where a point is one pixel.
        filter={blur ? 'blur(1.5px)' : undefined}
      >
        {children}
      </Stack>
    </Stack>
  )
})
