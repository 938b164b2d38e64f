import {
  CommonActions,
  NavigationContext,
  NavigationRouteContext,
  StackActions,
  type NavigationAction,
  type NavigationProp,
  type ParamListBase,
} from '@react-navigation/native'
import { use, useMemo } from 'react'
import { rootNavigationRef, type PageOptions } from '@components/index'
import {
  ERootRoutes,
  type EModalRoutes,
  type ETabRoutes,
  type ModalParamList,
  type RootParamList,
} from '@shared/routes'

type Params<Pages, Name extends keyof Pages> = undefined extends Pages[Name]
  ? [params?: Pages[Name]]
  : [params: Pages[Name]]

/**
 * `Pages` are those of the stack that the page stands in, such as `ModalSendParamList`. A page that was closed opens and
 * closes none of the same stack any more: its work may end when the user is doing something else.
 */
export type AppNavigation<Pages extends ParamListBase = ParamListBase> = {
  /** Opens a page on the same stack. */
  push: <Name extends keyof Pages & string>(page: Name, ...params: Params<Pages, Name>) => void
  /** Puts a page in the place of this one. */
  replace: <Name extends keyof Pages & string>(page: Name, ...params: Params<Pages, Name>) => void
  /** Opens a page of a modal stack, from anywhere. */
  pushModal: <Modal extends EModalRoutes>(modal: Modal, target: ModalParamList[Modal]) => void
  /** Goes to a page of the same stack or to an area of the app; with `pop` it closes what lies over it. */
  navigate: <Name extends keyof (Pages & RootParamList) & string>(
    route: Name,
    params?: (Pages & RootParamList)[Name],
    options?: { pop?: boolean },
  ) => void
  /** Closes the page, if it is still in front: its work may end when the user has left it. */
  pop: () => void
  /** Closes the topmost modal stack with all its pages. */
  popStack: () => void
  /** Shows a tab, and closes what lies over the tabs. */
  switchTab: (tab: ETabRoutes) => void
  setOptions: (options: PageOptions) => void
  /** For work that ends in a page of another stack: nobody waits for that once this one was closed. */
  isClosed: () => boolean
}

type Page = NavigationProp<ParamListBase> | undefined

type OpenPages = { routes: readonly { key?: string; state?: OpenPages }[] }

const hasPage = (pages: OpenPages | undefined, pageKey: string): boolean =>
  pages?.routes.some(({ key, state }) => key === pageKey || hasPage(state, pageKey)) ?? false

function createAppNavigation<Pages extends ParamListBase>(page: Page, key?: string): AppNavigation<Pages> {
  const isClosed = () =>
    key !== undefined && rootNavigationRef.isReady() && !hasPage(rootNavigationRef.getRootState(), key)
  const dispatch = (action: NavigationAction) =>
    page ? page.dispatch(action) : rootNavigationRef.dispatch(action)
  return {
    push: (name, ...[params]) => {
      if (!isClosed()) dispatch(StackActions.push(name, params))
    },
    replace: (name, ...[params]) => {
      if (!isClosed()) dispatch(StackActions.replace(name, params))
    },
    pushModal: (modal, target) =>
      rootNavigationRef.dispatch(
        CommonActions.navigate(ERootRoutes.Modal, { screen: modal, params: target }),
      ),
    navigate: (name, params, options) => dispatch(CommonActions.navigate(name, params, options)),
    pop: () => {
      if (!page || page.isFocused()) dispatch(CommonActions.goBack())
    },
    popStack: () => {
      if (isClosed()) return
      const stacks = page?.getParent()
      if (stacks?.getState().type === 'stack') stacks.goBack()
      else dispatch(StackActions.popToTop())
    },
    switchTab: (tab) =>
      rootNavigationRef.dispatch(CommonActions.navigate(ERootRoutes.Main, { screen: tab }, { pop: true })),
    setOptions: (options) => page?.setOptions(options),
    isClosed,
  }
}

/** The way to other pages. Works outside of pages too, where it acts on the page that is shown. */
export function useAppNavigation<Pages extends ParamListBase = ParamListBase>(): AppNavigation<Pages> {
  const page = use(NavigationContext)
  const key = use(NavigationRouteContext)?.key
  return useMemo(() => createAppNavigation<Pages>(page, key), [page, key])
}
