/*
 * Joins the library's stack router to the kit's own drawing. Props go into `useNavigationBuilder`,
 * which keeps the state by the rules of `StackRouter` and makes a descriptor for each route; state
 * and descriptors then go on to `PageStackView`.
 */
import {
  createNavigatorFactory,
  StackRouter,
  useNavigationBuilder,
  type DefaultNavigatorOptions,
  type ParamListBase,
  type RouteConfig,
  type StackActionHelpers,
  type StackNavigationState,
  type StackRouterOptions,
} from '@react-navigation/native'
import type { ComponentType } from 'react'
import type { PageNavigation, PageOptions } from '../PageOptions'
import { PageStackView } from './PageStackView'

type State = StackNavigationState<ParamListBase>
/**
 * No event names beyond the ones the library itself has for every navigator.
 */
type NoEvents = Record<never, never>
type PageStackProps = StackRouterOptions &
  DefaultNavigatorOptions<ParamListBase, string | undefined, State, PageOptions, NoEvents, PageNavigation>

function PageStackNavigator(props: PageStackProps) {
  const { state, descriptors, render } = useNavigationBuilder<
    State,
    StackRouterOptions,
    StackActionHelpers<ParamListBase>,
    PageOptions,
    NoEvents
  >(StackRouter, props)
  // `render` puts the view inside the contexts that nested navigators and navigation hooks read,
  // so the view can't be returned bare.
  return render(<PageStackView state={state} descriptors={descriptors} />)
}

type PageStackParts = {
  Navigator: ComponentType<PageStackProps>
  Screen: ComponentType<RouteConfig<ParamListBase, string, State, PageOptions, NoEvents, PageNavigation>>
}

/** Pages on top of each other: the navigation library keeps what is open, the kit draws it. */
export const PageStack: PageStackParts = createNavigatorFactory(PageStackNavigator)()
