/*
 * Follows the navigation state from the root through the main area to the shown tab, then tells
 * that tab's own stack to pop.
 */
import { StackActions } from '@react-navigation/native'
import { rootNavigationRef } from '@components/index'
import { ERootRoutes, ETabRoutes } from '@shared/routes'

type Shown = { name: string; state?: { index?: number; key?: string; routes: Shown[] } }

const shownIn = (state: Shown['state']) => state?.routes[state.index ?? 0]

/** Takes the Discovery tab back to its first page, if the user is there. */
export function popToDiscoveryHomePage(): void {
  if (!rootNavigationRef.isReady()) return
  const area = shownIn(rootNavigationRef.getRootState())
  const tab = area?.name === ERootRoutes.Main ? shownIn(area.state) : undefined
  // At index 0 the first page is already shown, and without a state or key there is no stack to
  // address.
  if (tab?.name !== ETabRoutes.Discovery || !tab.state?.index || !tab.state.key) return
  rootNavigationRef.dispatch({ ...StackActions.popToTop(), target: tab.state.key })
}
