import { rootNavigationRef } from '@components/index'
import { wait } from '@shared/helpers/timingHelpers'
import { ERootRoutes } from '@shared/routes'

const closingMs = 150

const getState = () => (rootNavigationRef.isReady() ? rootNavigationRef.getRootState() : undefined)

/** Closes what lies over the app's areas, one after the other. A page that doesn't let go stays. */
export async function closeModalPages(): Promise<void> {
  let before: ReturnType<typeof getState>
  let state = getState()
  while (state && state !== before && state.routes[state.index]?.name === ERootRoutes.Modal) {
    if (!rootNavigationRef.canGoBack()) return
    rootNavigationRef.goBack()
    await wait(closingMs)
    before = state
    state = getState()
  }
}
