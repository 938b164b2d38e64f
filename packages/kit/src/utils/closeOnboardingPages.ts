import { rootNavigationRef } from '@components/index'
import { wait } from '@shared/helpers/timingHelpers'
import { ERootRoutes } from '@shared/routes'

const closingMs = 150

const isOnboardingOnTop = () => {
  const state = rootNavigationRef.isReady() ? rootNavigationRef.getRootState() : undefined
  return state?.routes[state.index]?.name === ERootRoutes.Onboarding
}

/** Closes the pages for adding a wallet, one after the other, until the app's areas are in front. */
export async function closeOnboardingPages(): Promise<void> {
  while (isOnboardingOnTop() && rootNavigationRef.canGoBack()) {
    rootNavigationRef.goBack()
    await wait(closingMs)
  }
}
