import { useLayoutEffect, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { rootNavigationRef } from '@components/index'
import { openOnboardingPage } from '@kit/routes/onboarding/openOnboardingPage'
import { v4MigrationPages } from '@kit/views/V4Migration/pages'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { EModalRoutes, EOnboardingPages, EOnboardingPagesV2, ERootRoutes } from '@shared/routes'
import { whenAppUnlocked } from './lock/whenAppUnlocked'

/** Old data that can't be read may never answer. */
const patienceMs = getTimeDurationMs({ seconds: 10 })

async function offerFirstWallet(showApp: () => void): Promise<void> {
  const { serviceOnboarding, serviceV4Migration } = backgroundApiProxy
  const pagesReady = new Promise<void>((resolve) => rootNavigationRef.addListener('ready', () => resolve()))
  const { isOnboardingDone } = await serviceOnboarding.isOnboardingDone()
  if (isOnboardingDone) {
    showApp()
    await pagesReady
    await whenAppUnlocked()
  }
  const isMigrationDue = await serviceV4Migration.checkShouldMigrateV4OnMount()
  const screen = EOnboardingPages.V4MigrationGetStarted
  // If this fails, the page loads its code again and says so.
  if (isMigrationDue) await v4MigrationPages[screen].component.preload().catch(() => undefined)
  showApp()
  await pagesReady
  // A link may have opened another page.
  if (rootNavigationRef.current?.getRootState()?.routes.at(-1)?.name !== ERootRoutes.Main) return
  if (isMigrationDue) {
    rootNavigationRef.navigate(ERootRoutes.Modal, {
      screen: EModalRoutes.OnboardingModal,
      params: { screen, params: { isAutoStartOnMount: true } },
    })
  } else if (!isOnboardingDone) openOnboardingPage({ screen: EOnboardingPagesV2.GetStarted })
}

/**
 * Who has no wallet when the app starts begins with adding one, and who comes from the previous version with moving its
 * wallets. Tells whether the app may be shown: before the answer, home would say that there is no wallet.
 */
export function useFirstWallet(): boolean {
  const [isKnown, setIsKnown] = useState(false)
  useLayoutEffect(() => {
    const showApp = () => setIsKnown(true)
    const timer = setTimeout(showApp, patienceMs)
    // Home and the settings offer the same.
    offerFirstWallet(showApp).catch(showApp)
    return () => clearTimeout(timer)
  }, [])
  return isKnown
}
