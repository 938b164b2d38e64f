import {
  createNavigatorFactory,
  TabRouter,
  useNavigationBuilder,
  type DefaultNavigatorOptions,
  type ParamListBase,
  type RouteConfig,
  type TabActionHelpers,
  type TabNavigationState,
  type TabRouterOptions,
} from '@react-navigation/native'
import type { ComponentType, ReactNode } from 'react'
import type { TabBarProps, TabNavigation, TabOptions } from './TabOptions'
import { TabPagesView } from './TabPagesView'

type State = TabNavigationState<ParamListBase>
type NoEvents = Record<never, never>
type TabPagesProps = TabRouterOptions &
  DefaultNavigatorOptions<ParamListBase, string | undefined, State, TabOptions, NoEvents, TabNavigation> & {
    tabBar: (props: TabBarProps) => ReactNode
  }

/** Whoever stands in a tab that is taken away lands on the first one, wherever he came from. */
const createTabRouter: typeof TabRouter = (options) => {
  const router = TabRouter(options)
  return {
    ...router,
    getStateForRouteNamesChange: (state, changes) => {
      const isTakenAway = !changes.routeNames.includes(state.routes[state.index].name)
      return router.getStateForRouteNamesChange(isTakenAway ? { ...state, history: [] } : state, changes)
    },
  }
}

function TabPagesNavigator({
  tabBar,
  // Back leads to the tab one came from, and out of the tabs where there was none.
  backBehavior = 'history',
  ...others
}: TabPagesProps) {
  const options = { backBehavior, ...others }
  const { state, descriptors, navigation, render } = useNavigationBuilder<
    State,
    TabRouterOptions,
    TabActionHelpers<ParamListBase>,
    TabOptions,
    NoEvents
  >(createTabRouter, options)
  return render(
    <TabPagesView
      state={state}
      descriptors={descriptors}
      tabBar={tabBar({ state, descriptors, navigation })}
    />,
  )
}

type TabPagesParts = {
  Navigator: ComponentType<TabPagesProps>
  Screen: ComponentType<RouteConfig<ParamListBase, string, State, TabOptions, NoEvents, TabNavigation>>
}

/** Pages beside each other, one of them shown, with a bar to choose by. */
export const TabPages: TabPagesParts = createNavigatorFactory(TabPagesNavigator)()
