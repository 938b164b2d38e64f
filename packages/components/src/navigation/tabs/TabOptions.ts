import type {
  NavigationProp,
  NavigationHelpers,
  ParamListBase,
  TabActionHelpers,
  TabNavigationState,
} from '@react-navigation/native'
import type { IconName } from '../../icons/findDrawing'
import type { StackProps } from '../../primitives/createStack'

/** What a tab's screen says of its entry in the tab bar, and of its pages while another tab is shown. */
export type TabOptions = {
  tabBarIcon?: (focused: boolean) => IconName
  tabBarLabel?: string
  tabbarOnPress?: () => void
  hideOnTabBar?: boolean
  trackId?: string
  tabBarStyle?: Omit<StackProps, 'children'>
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
