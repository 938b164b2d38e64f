import { page, type PageTable } from '@kit/routes/pageTable'
import { EOnboardingPages, type OnboardingPagesParamList } from '@shared/routes'

/** They begin with the first one, which stays beneath the others. */
export const v4MigrationPages = {
  [EOnboardingPages.V4MigrationGetStarted]: page(() => import('./V4MigrationGetStarted')),
  [EOnboardingPages.V4MigrationPreview]: page(() => import('./V4MigrationPreview')),
  [EOnboardingPages.RecoveryPhrase]: page(() => import('./V4MigrationRecoveryPhrase')),
  [EOnboardingPages.VerifyRecoverPhrase]: page(() => import('./V4MigrationVerifyPhrase')),
  [EOnboardingPages.V4MigrationPrivateKey]: page(() => import('./V4MigrationPrivateKey')),
  [EOnboardingPages.V4MigrationProcess]: page(() => import('./V4MigrationProcess'), {
    allowDisableClose: true,
  }),
  [EOnboardingPages.V4MigrationDone]: page(() => import('./V4MigrationDone')),
} satisfies PageTable<OnboardingPagesParamList>
