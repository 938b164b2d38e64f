import { Page, RootStackNavigator, type RootStackNavigatorConfig } from '@components/index'
import { EDemoRootRoutes } from '@shared/routes'
import { DemoModalStackScreen } from './DemoModalStackScreen'
import { DemoTabNavigator } from './DemoTabNavigator'

const areas: readonly RootStackNavigatorConfig<EDemoRootRoutes>[] = [
  { name: EDemoRootRoutes.Main, component: DemoTabNavigator, initialRoute: true },
  { name: EDemoRootRoutes.Modal, component: DemoModalStackScreen, type: 'modal' },
]

/** A small app within a page: two tabs, and modals that open over them. */
export const DemoRootApp = () => (
  <>
    <Page.Header title="Navigator" />
    <RootStackNavigator config={areas} />
  </>
)
