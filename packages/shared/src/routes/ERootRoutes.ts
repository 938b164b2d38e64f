/*
 * Pairs the screens at the root of the app with the parameters they take. Where a screen holds a
 * navigator of its own, its entry wraps that navigator's list, so one typed call can name a root
 * screen, a stack in it and a page in that.
 */
import type { NavigatorScreenParams } from '@react-navigation/native'
import type { GalleryParamList } from './developer/EGalleryRoutes'
import type { ModalParamList } from './modals/EModalRoutes'
import type { OnboardingParamList } from './onboarding/EOnboardingV2Routes'
import type { TabParamList } from './tabs/ETabRoutes'

/** The navigators directly under the navigation container. */
export enum ERootRoutes {
  Main = 'main',
  Modal = 'modal',
  /** The modal stacks again, shown full screen. */
  iOSFullScreen = 'iOSFullScreen',
  Onboarding = 'onboarding',
  Gallery = 'gallery',
  NotFound = 'NotFound',
  PermissionWebDevice = 'PermissionWebDevice',
}

export type RootParamList = {
  [ERootRoutes.Main]: NavigatorScreenParams<TabParamList> | undefined
  /**
   * No `undefined` here, unlike `Main`: whoever opens a modal has to name the stack inside it.
   */
  [ERootRoutes.Modal]: NavigatorScreenParams<ModalParamList>
  /**
   * Shares the list of `Modal`, so a target that type-checks for one does for the other.
   */
  [ERootRoutes.iOSFullScreen]: NavigatorScreenParams<ModalParamList>
  [ERootRoutes.Onboarding]: NavigatorScreenParams<OnboardingParamList>
  [ERootRoutes.Gallery]: NavigatorScreenParams<GalleryParamList> | undefined
  [ERootRoutes.NotFound]: undefined
  [ERootRoutes.PermissionWebDevice]: undefined
}
