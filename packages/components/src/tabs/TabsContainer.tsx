/*
 * Holds which tab is chosen and joins the header, tab bar and pages in one vertical scroll view.
 * Presses, swipes and the ref's handle all go through jumpToTab, which notes the scroll offset,
 * sets the state and tells the callbacks. The render that follows gives usePageTurns a new index,
 * and its layout effect then slides the pages. The scroll offset and the focused name reach the
 * pages through contexts.
 */
import {
  Children,
  isValidElement,
  useDeferredValue,
  useImperativeHandle,
  useRef,
  useState,
  type ReactNode,
  type Ref,
} from 'react'
import type { ScrollView as NativeScrollView, View } from 'react-native'
import { ScrollView, type ScrollViewProps } from '../list/ScrollView'
import { hostElementOf } from '../overlay/hostElementOf'
import type { StackProps } from '../primitives/createStack'
import { Stack } from '../primitives/stacks'
import type { SizeValue } from '../style/settings'
import type { TabProps } from './Tab'
import { TabBar, type TabsTabBarProps } from './TabBar'
import { TabPage } from './TabPage'
import { FocusedTabContext, TabScrollContext } from './TabsContext'
import { useCoveredTop } from './useCoveredTop'
import { usePageTurns } from './usePageTurns'
import { useScrollPosition } from './useScrollPosition'
import { useSideSwipe } from './useSideSwipe'

export type TabsHandle = { jumpToTab: (name: string) => void; getFocusedTab: () => string }

type TabChange = { tabName: string; prevTabName: string; index: number; prevIndex: number }

export type TabsContainerProps = {
  /** `Tabs.Tab` elements. */
  children: ReactNode
  /** Scrolls away with the page beneath it, and leaves the tab bar at the top. */
  renderHeader?: () => ReactNode
  renderTabBar?: (bar: TabsTabBarProps) => ReactNode
  headerContainerStyle?: StackProps
  containerStyle?: StackProps
  pagerProps?: {
    /** How far a finger must go sideways before pages turn, in steps of four points. */
    scrollSensitivity?: number
    scrollEnabled?: boolean
  }
  initialTabName?: string
  onTabChange?: (change: TabChange) => void
  onIndexChange?: (index: number) => void
  width?: SizeValue
  ref?: Ref<TabsHandle>
}

/** Pages that are swiped or chosen by name, under a header that they share. */
export function TabsContainer(props: TabsContainerProps) {
  const {
    children,
    renderHeader,
    renderTabBar = (bar) => <TabBar {...bar} />,
    headerContainerStyle,
    containerStyle,
    pagerProps,
    initialTabName,
    onTabChange,
    onIndexChange,
    width,
    ref,
  } = props
  // Anything among the children that is not an element, such as a string or false, is dropped, so
  // places in tabs and tabNames match the pages in the pager, which usePageTurns looks up by
  // index.
  const tabs = Children.toArray(children).filter((child) => isValidElement<TabProps>(child))
  const tabNames = tabs.map((tab) => tab.props.name)
  const [wantedTab, setWantedTab] = useState(initialTabName)
  // A name that is missing or no longer among the tabs gives -1, which becomes 0, the first tab.
  // With no tabs at all, focusedTab is an empty string.
  const index = Math.max(tabNames.indexOf(wantedTab ?? ''), 0)
  const focusedTab = tabNames[index] ?? ''
  // Keyed by tab name. The shared scroll view takes only the focused tab's entry.
  const [controls, setControls] = useState<Record<string, ScrollViewProps['refreshControl']>>({})
  // False in the first render and true in a deferred one after it, so the focused page appears
  // without waiting for the contents of the others.
  const isOpened = useDeferredValue(true, false)

  const scroller = useRef<NativeScrollView>(null)
  const header = useRef<View>(null)
  const bar = useRef<View>(null)
  const pager = useRef<View>(null)
  const turns = usePageTurns({ scroller, header, bar, pager, focused: index, names: tabNames })

  const jumpToTab = (tabName: string) => {
    const next = tabNames.indexOf(tabName)
    if (next < 0 || next === index) return
    // Must come before the state changes: it reads the scroll offset while the old page still
    // gives the box its height. A shorter page could make the browser scroll up first, and the old
    // tab's place would be lost.
    turns.leave()
    setWantedTab(tabName)
    onTabChange?.({ tabName, prevTabName: focusedTab, index: next, prevIndex: index })
    onIndexChange?.(next)
  }
  // Without a dependency list the handle is renewed on each render, so getFocusedTab and jumpToTab
  // see the current tab.
  useImperativeHandle(ref, () => ({ jumpToTab, getFocusedTab: () => focusedTab }))

  const { scrollSensitivity, scrollEnabled } = { scrollSensitivity: 4, scrollEnabled: true, ...pagerProps }
  // The sensitivity counts in steps of four points, so the default of 4 asks for 16 points of
  // movement.
  useSideSwipe({
    area: pager,
    slack: scrollSensitivity * 4,
    isEnabled: scrollEnabled,
    onBegin: turns.begin,
    onMove: turns.drag,
    // A page turns once the reach passes half the pager's width. At 400 wide, a reach of -250 on
    // page 1 gives 1 - (-1) = 2, the next page, and 250 gives page 0. Beyond either end there is
    // no name, so the page slides back, as it does after a short swipe.
    onEnd: (reach) => {
      const half = (hostElementOf(pager)?.clientWidth ?? 0) / 2
      const next = Math.abs(reach) > half ? tabNames[index - Math.sign(reach)] : undefined
      if (next) jumpToTab(next)
      else turns.settle()
    },
  })

  const scrollY = useScrollPosition(scroller)
  useCoveredTop({ bar, pager })

  // The clip hides pages standing beside the focused one without making a scroll container, so
  // sticky parts inside a page still hold to the outer scroll view. With pan-y the browser handles
  // vertical movement and leaves sideways movement to useSideSwipe.
  return (
    <FocusedTabContext value={focusedTab}>
      <TabScrollContext value={scrollY}>
        <Stack flex={1} width={width} {...containerStyle}>
          <ScrollView
            ref={scroller}
            flex={1}
            contentContainerStyle={{ flexGrow: 1 }}
            refreshControl={controls[focusedTab]}
          >
            <Stack ref={header} boxShadow="none" {...headerContainerStyle}>
              {renderHeader?.()}
            </Stack>
            <Stack ref={bar} position="sticky" top={0} zIndex={1}>
              {renderTabBar({ tabNames, focusedTab, onTabPress: jumpToTab })}
            </Stack>
            <Stack flexGrow={1} overflow="clip" touchAction="pan-y">
              <Stack ref={pager} flexGrow={1}>
                {tabs.map((tab, at) => (
                  <TabPage
                    key={tab.props.name}
                    name={tab.props.name}
                    isFocused={at === index}
                    setControls={setControls}
                  >
                    {(at === index || isOpened) && tab}
                  </TabPage>
                ))}
              </Stack>
            </Stack>
          </ScrollView>
        </Stack>
      </TabScrollContext>
    </FocusedTabContext>
  )
}
