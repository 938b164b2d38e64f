/*
 * Lists the manual backup steps, from choosing a wallet to verifying its phrase.
 */
import { EManualBackupRoutes, EOnboardingPages, type ManualBackupParamList } from '@shared/routes'
import { pages } from '../pages'
import type { PageTable } from '../PageTable'

/**
 * Two route enums meet here: the first row uses EManualBackupRoutes, the other three
 * EOnboardingPages, so a change to either reaches this table.
 */
export const ManualBackupRouter: PageTable<ManualBackupParamList> = [
  {
    name: EManualBackupRoutes.ManualBackupSelectWallet,
    component: pages.Onboarding.ManualBackupSelectWalletPage,
  },
  { name: EOnboardingPages.BeforeShowRecoveryPhrase, component: pages.Onboarding.BeforeShowRecoveryPhrase },
  { name: EOnboardingPages.RecoveryPhrase, component: pages.Onboarding.RecoveryPhrase },
  { name: EOnboardingPages.VerifyRecoverPhrase, component: pages.Onboarding.VerifyRecoveryPhrase },
]
