import type { RootStackNavigatorConfig } from '@components/index'
import { LazyLoadPage } from '@kit/components/LazyLoadPage/LazyLoadPage'
import { ERootRoutes } from '@shared/routes'
import { IOSFullScreenNavigator } from './modals/IOSFullScreenNavigator'
import { ModalNavigator } from './modals/ModalNavigator'
import { OnboardingNavigator } from './onboarding/OnboardingNavigator'
import { TabNavigator } from './tabs/TabNavigator'

/** The areas of the app. */
export const rootRouter: readonly RootStackNavigatorConfig<ERootRoutes>[] = [
  { name: ERootRoutes.Main, component: TabNavigator, initialRoute: true },
  { name: ERootRoutes.Onboarding, component: OnboardingNavigator, type: 'onboarding' },
  { name: ERootRoutes.Modal, component: ModalNavigator, type: 'modal' },
  { name: ERootRoutes.iOSFullScreen, component: IOSFullScreenNavigator, type: 'iOSFullScreen' },
  { name: ERootRoutes.Gallery, component: LazyLoadPage(() => import('../gallery/Gallery')) },
]
