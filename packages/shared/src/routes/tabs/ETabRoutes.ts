/*
 * Joins the parameter lists of the tabs' stacks into one list for the tab navigator. A tab with a
 * typed stack maps to `NavigatorScreenParams`, so a caller names the tab, then a page within it
 * and that page's own parameters. Such an entry also allows `undefined`, for opening the tab
 * without naming a page. The imports are types only, so the stacks' modules aren't loaded through
 * this one.
 */
import type { NavigatorScreenParams } from '@react-navigation/native'
import type { TabDeveloperParamList } from '../developer/ETabDeveloperRoutes'
import type { MultiTabBrowserParamList } from './EMultiTabBrowserRoutes'
import type { TabDiscoveryParamList } from './ETabDiscoveryRoutes'
import type { TabEarnParamList } from './ETabEarnRoutes'
import type { TabHomeParamList } from './ETabHomeRoutes'
import type { TabMarketParamList } from './ETabMarketRoutes'
import type { TabMeParamList } from './ETabMeRoutes'
import type { TabPerpParamList } from './ETabPerpRoutes'
import type { TabReferFriendsParamList } from './ETabReferFriendsRoutes'
import type { TabSwapParamList } from './ETabSwapRoutes'

export enum ETabRoutes {
  Home = 'Home',
  Market = 'Market',
  Discovery = 'Discovery',
  Me = 'Me',
  Profile = 'Profile',
  Developer = 'Developer',
  Earn = 'Earn',
  Swap = 'Swap',
  Perp = 'Perp',
  WebviewPerpTrade = 'WebviewPerpTrade',
  MultiTabBrowser = 'MultiTabBrowser',
  DeviceManagement = 'DeviceManagement',
  ReferFriends = 'ReferFriends',
}

/** Each tab is a stack of pages. */
export type TabParamList = {
  [ETabRoutes.Home]: NavigatorScreenParams<TabHomeParamList> | undefined
  [ETabRoutes.Market]: NavigatorScreenParams<TabMarketParamList> | undefined
  [ETabRoutes.Discovery]: NavigatorScreenParams<TabDiscoveryParamList> | undefined
  [ETabRoutes.Me]: NavigatorScreenParams<TabMeParamList> | undefined
  /**
   * Uses the same list as `Me`, so a change to `TabMeParamList` changes what both tabs accept.
   */
  [ETabRoutes.Profile]: NavigatorScreenParams<TabMeParamList> | undefined
  [ETabRoutes.Developer]: NavigatorScreenParams<TabDeveloperParamList> | undefined
  [ETabRoutes.Earn]: NavigatorScreenParams<TabEarnParamList> | undefined
  [ETabRoutes.Swap]: NavigatorScreenParams<TabSwapParamList> | undefined
  [ETabRoutes.Perp]: NavigatorScreenParams<TabPerpParamList> | undefined
  /**
   * No stack is typed here, so a caller can open the tab but can't name a page inside it.
   */
  [ETabRoutes.WebviewPerpTrade]: undefined
  [ETabRoutes.MultiTabBrowser]: NavigatorScreenParams<MultiTabBrowserParamList> | undefined
  [ETabRoutes.DeviceManagement]: undefined
  [ETabRoutes.ReferFriends]: NavigatorScreenParams<TabReferFriendsParamList> | undefined
}
