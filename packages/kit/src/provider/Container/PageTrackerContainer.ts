/*
 * Listens to the router and writes the name of the focused page to the log.
 */
import { findFocusedRoute } from '@react-navigation/native'
import { useOnRouterChange } from '@components/index'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { ETabHomeRoutes } from '@shared/routes'

/** Logs which pages were seen, by their names alone. */
export function PageTrackerContainer() {
  useOnRouterChange((state) => {
    // Goes down through nested navigators to the innermost route. Without a state the home tab is
    // logged instead.
    const page = state ? findFocusedRoute(state)?.name : ETabHomeRoutes.TabHome
    if (page) defaultLogger.app.page.pageView(page)
  })
  return null
}
