import { useLayoutEffect, useRef, type ReactNode } from 'react'
import type { View } from 'react-native'
import { hostElementOf } from '../overlay/hostElementOf'
import { createStack } from '../primitives/createStack'
import { SizableText } from '../primitives/SizableText'
import { Stack } from '../primitives/stacks'
import { readColorToken } from '../style/colorTokens'

export type SwipeAction = {
  title: string
  width: number
  /** A token or any colour. */
  backgroundColor: string
  onPress: (cell: { close: () => void }) => unknown
}

type SwipeableCellProps = {
  leftItemList?: readonly SwipeAction[]
  rightItemList?: readonly SwipeAction[]
  children: ReactNode
}

const Row = createStack({
  name: 'SwipeableRow',
  base: 'flex-direction:row;overflow-x:auto;overflow-y:hidden;scroll-snap-type:x mandatory;scrollbar-width:none;',
})
const Snapping = createStack({
  name: 'Snapping',
  base: 'flex-direction:row;flex-shrink:0;scroll-snap-align:start;',
})
const SnappingEnd = createStack({
  name: 'SnappingEnd',
  base: 'flex-direction:row;flex-shrink:0;scroll-snap-align:end;',
})

/** Shows actions when it is swiped aside. The browser scrolls it, so they can be reached by the keyboard too. */
export function SwipeableCell({ leftItemList = [], rightItemList = [], children }: SwipeableCellProps) {
  const row = useRef<View>(null)
  const closedAt = leftItemList.reduce((sum, { width }) => sum + width, 0)
  useLayoutEffect(() => {
    const element = hostElementOf(row)
    if (element) element.scrollLeft = closedAt
  }, [closedAt])
  const close = () => hostElementOf(row)?.scrollTo({ left: closedAt, behavior: 'smooth' })

  const drawAction = ({ title, width, backgroundColor, onPress }: SwipeAction) => (
    <Stack
      key={title}
      role="button"
      width={width}
      px="$2"
      alignItems="center"
      justifyContent="center"
      style={{ backgroundColor: readColorToken(backgroundColor) ?? backgroundColor }}
      onPress={() => onPress({ close })}
    >
      <SizableText size="$bodyMdMedium" color="$textOnColor" textAlign="center">
        {title}
      </SizableText>
    </Stack>
  )
  return (
    <Row ref={row}>
      {closedAt > 0 && <Snapping>{leftItemList.map(drawAction)}</Snapping>}
      <Snapping width="100%" flexDirection="column">
        {children}
      </Snapping>
      {rightItemList.length > 0 && <SnappingEnd>{rightItemList.map(drawAction)}</SnappingEnd>}
    </Row>
  )
}
