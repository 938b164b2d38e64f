import { MobileBottomTabBar } from './MobileBottomTabBar'
import type { TabBarProps } from './TabOptions'

/** Phones and tablets have the bottom bar, whatever the window's width. */
export const TabBar = (props: TabBarProps) => <MobileBottomTabBar {...props} />
