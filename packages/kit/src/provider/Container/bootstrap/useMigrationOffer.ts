import { useEffect } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { rootNavigationRef } from '@components/index'
import { EModalRoutes, EOnboardingPages, ERootRoutes } from '@shared/routes'
import { whenAppUnlocked } from '../../lock/whenAppUnlocked'

async function offerMigration(): Promise<void> {
  await whenAppUnlocked()
  if (!(await backgroundApiProxy.serviceV4Migration.checkShouldMigrateV4OnMount())) return
  // A link may have opened another page.
  if (rootNavigationRef.current?.getRootState()?.routes.at(-1)?.name !== ERootRoutes.Main) return
  rootNavigationRef.navigate(ERootRoutes.Modal, {
    screen: EModalRoutes.OnboardingModal,
    params: { screen: EOnboardingPages.V4MigrationGetStarted, params: { isAutoStartOnMount: true } },
  })
}

/** Who comes from the previous version finds its wallets. */
export function useMigrationOffer(): void {
  useEffect(() => {
    // The settings lead there, too.
    offerMigration().catch(() => undefined)
  }, [])
}
