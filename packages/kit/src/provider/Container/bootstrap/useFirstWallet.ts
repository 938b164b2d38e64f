import { useEffect } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { rootNavigationRef } from '@components/index'
import { openOnboardingPage } from '@kit/routes/onboarding/openOnboardingPage'
import { EOnboardingPagesV2, ERootRoutes } from '@shared/routes'

async function offerFirstWallet(): Promise<void> {
  const { serviceOnboarding, serviceV4Migration } = backgroundApiProxy
  const { isOnboardingDone } = await serviceOnboarding.isOnboardingDone()
  if (isOnboardingDone) return
  // Those of the previous version are offered instead.
  if (await serviceV4Migration.checkShouldMigrateV4OnMount()) return
  // A link may have opened another page.
  const isAtHome = rootNavigationRef.current?.getRootState()?.routes.at(-1)?.name === ERootRoutes.Main
  if (isAtHome) openOnboardingPage({ screen: EOnboardingPagesV2.GetStarted })
}

/** Who has no wallet when the app starts begins with adding one. */
export function useFirstWallet(): void {
  useEffect(() => {
    // Home offers the same.
    offerFirstWallet().catch(() => undefined)
  }, [])
}
