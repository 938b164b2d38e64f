/*
 * Draws the row of tabs and keeps the focused one in view. The focus is not held here: it comes in
 * as focusedTab, and presses go out through onTabPress, so the row changes once the caller passes
 * a new focusedTab. A bar with scrollable set wraps the same row in a sideways scroll view.
 */
import { Fragment, useEffect, useRef, type ReactNode } from 'react'
import type { ScrollView as NativeScrollView, View } from 'react-native'
import { moveFocus } from '../form/moveFocus'
import { ScrollView } from '../list/ScrollView'
import { hostElementOf } from '../overlay/hostElementOf'
import type { StackProps } from '../primitives/createStack'
import { XStack } from '../primitives/stacks'
import { TabBarItem, type TabBarItemProps } from './TabBarItem'

export type TabsTabBarProps = {
  tabNames: readonly string[]
  focusedTab: string
  onTabPress: (name: string) => void
  /** The tabs are as wide as their names and scroll, instead of sharing the width. */
  scrollable?: boolean
  renderItem?: (item: TabBarItemProps & { name: string }) => ReactNode
  /** Drawn beside the tabs. */
  renderToolbar?: (bar: { focusedTab: string }) => ReactNode
  tabItemStyle?: StackProps
  containerStyle?: StackProps
}

export function TabBar({
  tabNames,
  focusedTab,
  onTabPress,
  scrollable = false,
  renderItem = (item) => <TabBarItem {...item} />,
  renderToolbar,
  tabItemStyle,
  containerStyle,
}: TabsTabBarProps) {
  const list = useRef<View>(null)
  const scroller = useRef<NativeScrollView>(null)
  // Centres the focused tab after each change of focus: a tab at 300 that is 100 wide, in a view
  // 400 wide, scrolls to 300 - (400 - 100) / 2 = 150. The tab is found by aria-selected, so an
  // item from a custom renderItem needs that attribute to be followed. Without a scroll view there
  // is no width, and nothing happens.
  useEffect(() => {
    const focused = hostElementOf(list)?.querySelector<HTMLElement>('[aria-selected="true"]')
    const width = hostElementOf(scroller)?.clientWidth
    if (!focused || !width) return
    scroller.current?.scrollTo({ x: focused.offsetLeft - (width - focused.offsetWidth) / 2 })
  }, [focusedTab])

  // The tab that moveFocus returns is also clicked, so moving by key selects it as a press would.
  const items = (
    <XStack
      ref={list}
      role="tablist"
      flexGrow={1}
      flexShrink={scrollable ? 0 : 1}
      px="$5"
      gap={scrollable ? '$5' : '$2'}
      onKeyDown={(event) => moveFocus(event, '[role="tab"]')?.click()}
    >
      {tabNames.map((name) => (
        <Fragment key={name}>
          {renderItem({
            name,
            isFocused: name === focusedTab,
            onPress: onTabPress,
            tabItemStyle: scrollable ? tabItemStyle : { flexGrow: 1, flexShrink: 1, ...tabItemStyle },
          })}
        </Fragment>
      ))}
    </XStack>
  )
  return (
    <XStack
      alignItems="center"
      bg="$bgApp"
      borderBottomWidth={1}
      borderColor="$borderSubdued"
      {...containerStyle}
    >
      {scrollable ? (
        <ScrollView ref={scroller} horizontal flex={1} showsHorizontalScrollIndicator={false}>
          {items}
        </ScrollView>
      ) : (
        items
      )}
      {renderToolbar?.({ focusedTab })}
    </XStack>
  )
}
