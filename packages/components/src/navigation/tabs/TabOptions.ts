import type {
  NavigationProp,
  NavigationHelpers,
  ParamListBase,
  TabActionHelpers,
  TabNavigationState,
} from '@react-navigation/native'
import type { IconName } from '../../icons/findDrawing'
import type { StackProps } from '../../primitives/createStack'
import type { SizableTextProps } from '../../primitives/SizableText'

/** Of an entry in a bar beside the pages; the bottom bar takes `trackId` and `tabBarStyle` of it. */
export type TabItemLook = {
  trackId?: string
  showDot?: boolean
  tabBarStyle?: Omit<StackProps, 'children'>
  tabBarItemStyle?: Omit<StackProps, 'children'>
  tabBarIconStyle?: Omit<StackProps, 'children'>
  tabBarLabelStyle?: Omit<SizableTextProps, 'children'>
}

/** What a tab's screen says of its entry in the tab bar, and of its pages while another tab is shown. */
export type TabOptions = TabItemLook & {
  tabBarIcon?: (focused: boolean) => IconName
  tabBarLabel?: string
  tabbarOnPress?: () => void
  /** For one that can be opened in several ways: a press on the tab that is shown leads to its usual one. */
  firstPage?: string
  hideOnTabBar?: boolean
  /** For a tab that has no entry: the name of the one whose entry stands for both. */
  tabBarEntry?: string
  /** Beside the pages, for a bar that takes the place of the bottom one. */
  tabBarPosition?: 'left' | 'bottom'
  freezeOnBlur?: boolean
  /** False mounts the tab's pages with the first tab, and not when it is opened. */
  lazy?: boolean
}

export type TabNavigation = NavigationProp<
  ParamListBase,
  string,
  string | undefined,
  TabNavigationState<ParamListBase>,
  TabOptions
> &
  TabActionHelpers<ParamListBase>

export type TabBarProps = {
  state: TabNavigationState<ParamListBase>
  descriptors: Record<string, { options: TabOptions }>
  navigation: NavigationHelpers<ParamListBase> & TabActionHelpers<ParamListBase>
}
