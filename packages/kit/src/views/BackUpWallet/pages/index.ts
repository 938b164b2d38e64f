/*
 * Maps the routes of the manual backup flow to their pages through dynamic imports. The satisfies
 * clause checks the table against the param list without widening its type.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { EManualBackupRoutes, EOnboardingPages, type ManualBackupParamList } from '@shared/routes'

export const backUpWalletPages = {
  [EManualBackupRoutes.ManualBackupSelectWallet]: page(() => import('./ManualBackupSelectWalletPage')),
  [EOnboardingPages.BeforeShowRecoveryPhrase]: page(() => import('./BeforeShowRecoveryPhrase')),
  [EOnboardingPages.RecoveryPhrase]: page(() => import('./RecoveryPhrase')),
  [EOnboardingPages.VerifyRecoverPhrase]: page(() => import('./VerifyRecoveryPhrase')),
} satisfies PageTable<ManualBackupParamList>
