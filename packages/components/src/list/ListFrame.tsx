import { use } from 'react'
import { Stack } from '../primitives/stacks'
import { TabPageContext } from '../tabs/TabPageContext'
import { useTabRefreshControl } from '../tabs/useTabRefreshControl'
import { ScrollView, type ScrollViewProps } from './ScrollView'

/** What a list takes beside its rows: all that a scroll view does. */
export type ListFrameProps = Omit<ScrollViewProps, 'horizontal' | 'ref'>

/** Scrolls a list, unless what it stands in does: then the list is as high as its rows. */
export function ListFrame({ children, ...props }: ListFrameProps) {
  const isInTab = use(TabPageContext) !== undefined
  const { scrollEnabled = !isInTab, contentContainerStyle, refreshControl, ...frame } = props
  useTabRefreshControl(scrollEnabled ? undefined : refreshControl)
  if (scrollEnabled) return <ScrollView {...props}>{children}</ScrollView>
  return (
    <Stack {...frame}>
      <Stack {...contentContainerStyle}>{children}</Stack>
    </Stack>
  )
}
