import { useLayoutEffect } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { rootNavigationRef } from '@components/index'
import { openOnboardingPage } from '@kit/routes/onboarding/openOnboardingPage'
import { EOnboardingPagesV2, ERootRoutes } from '@shared/routes'

async function offerFirstWallet(): Promise<void> {
  const { serviceOnboarding, serviceV4Migration } = backgroundApiProxy
  const pagesReady = new Promise<void>((resolve) => rootNavigationRef.addListener('ready', () => resolve()))
  const { isOnboardingDone } = await serviceOnboarding.isOnboardingDone()
  if (isOnboardingDone) return
  // Those of the previous version are offered instead.
  if (await serviceV4Migration.checkShouldMigrateV4OnMount()) return
  await pagesReady
  // A link may have opened another page.
  const isAtHome = rootNavigationRef.current?.getRootState()?.routes.at(-1)?.name === ERootRoutes.Main
  if (isAtHome) openOnboardingPage({ screen: EOnboardingPagesV2.GetStarted })
}

/**
 * Who has no wallet when the app starts begins with adding one. Mounted before the pages: asked only then, the launch
 * screen would give way to an empty home.
 */
export function useFirstWallet(): void {
  useLayoutEffect(() => {
    // Home offers the same.
    offerFirstWallet().catch(() => undefined)
  }, [])
}
