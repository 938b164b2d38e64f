import type { ParamListBase, RouteConfigComponent } from '@react-navigation/native'
import type { ETranslations } from '@shared/locale/ETranslations'
import type { IconName } from '../icons/findDrawing'
import type { PageOptions } from './PageOptions'
import type { TabOptions } from './tabs/TabOptions'

/** A page whose code is loaded on its first display may offer to load it before. */
export type PageComponent = NonNullable<RouteConfigComponent<ParamListBase, string>['component']> & {
  preload?: () => Promise<unknown>
}

export type RootStackNavigatorConfig<Name extends string = string> = {
  name: Name
  component: PageComponent
  /** How the area is shown; a plain page without one. */
  type?: 'modal' | 'fullScreen' | 'iOSFullScreen' | 'onboarding'
  options?: PageOptions
  initialRoute?: boolean
  disable?: boolean
}

/** One page of a modal stack or of a tab. */
export type ModalFlowNavigatorConfig<Name extends string = string> = {
  name: Name
  component: PageComponent
  /** The page's title: a message id, or a plain text. */
  translationId?: ETranslations | (string & {})
  options?: PageOptions
  headerShown?: boolean
  /** The page may be locked, by `disableClose` here or in its options at run time. */
  allowDisableClose?: boolean
  disableClose?: boolean
  shouldPopOnClickBackdrop?: boolean
  /** The page's address; "/" is the first page of its stack. Pages without one can't be opened by a link. */
  rewrite?: string
  /** The address stands by itself, and not under that of its stack. */
  exact?: boolean
}

export type RootModalNavigatorConfig<Name extends string = string> = {
  name: Name
  /** The beginning of its pages' addresses, when that isn't the name. */
  rewrite?: string
  children: readonly ModalFlowNavigatorConfig[]
  onMounted?: () => void
  onUnmounted?: () => void
}

export type TabNavigatorConfig<Name extends string = string> = Pick<
  TabOptions,
  'hideOnTabBar' | 'tabBarEntry' | 'tabbarOnPress' | 'firstPage' | 'trackId'
> & {
  name: Name
  tabBarIcon: (focused: boolean) => IconName
  translationId: ETranslations | (string & {})
  /** The tab's pages aren't drawn again while another tab is shown. */
  freezeOnBlur?: boolean
  rewrite?: string
  exact?: boolean
  children: readonly ModalFlowNavigatorConfig[]
}
