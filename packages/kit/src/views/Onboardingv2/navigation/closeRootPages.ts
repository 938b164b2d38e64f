import { rootNavigationRef } from '@components/index'
import { wait } from '@shared/helpers/timingHelpers'
import { ERootRoutes } from '@shared/routes'

/** For one page to leave before the next one does. */
export const PAGE_LEAVE_MS = 150

/** Goes back page by page until another area of the app is in front. */
async function closePagesOf(area: ERootRoutes): Promise<void> {
  const isInFront = () => rootNavigationRef.current?.getRootState()?.routes.at(-1)?.name === area
  while (isInFront() && rootNavigationRef.canGoBack()) {
    rootNavigationRef.goBack()
    await wait(PAGE_LEAVE_MS)
  }
}

export const closeModalPages = (): Promise<void> => closePagesOf(ERootRoutes.Modal)
export const closeOnboardingPages = (): Promise<void> => closePagesOf(ERootRoutes.Onboarding)
