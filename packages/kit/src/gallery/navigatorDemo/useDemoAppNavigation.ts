import { useNavigation, type NavigationAction } from '@react-navigation/native'
import { Page, type PageNavigation, type PageOptions } from '@components/index'
import { EDemoRootRoutes, type ERootModalRoutes } from '@shared/routes'

/** The way between the demo's pages. A route's name means the nearest one: "modal" is the demo's, not the app's. */
export function useDemoAppNavigation() {
  const navigation = useNavigation<PageNavigation>()
  const { reload } = Page.Header.usePageHeaderReloadOptions()
  const popStack = () => navigation.getParent()?.goBack()
  return {
    navigation,
    reset: (state: Parameters<PageNavigation['reset']>[0]) => navigation.reset(state),
    dispatch: (action: NavigationAction) => navigation.dispatch(action),
    push: (route: string, params?: object) => navigation.navigate(route, params),
    pushModal: (stack: ERootModalRoutes, params?: object) =>
      navigation.navigate(EDemoRootRoutes.Modal, { screen: stack, params }),
    pop: () => (navigation.canGoBack() ? navigation.goBack() : popStack()),
    /** Closes all pages of the stack. */
    popStack,
    setOptions: (options: PageOptions) => navigation.setOptions(reload(options)),
  }
}
