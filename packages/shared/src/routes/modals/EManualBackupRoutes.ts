import type { EOnboardingPages, OnboardingPagesParamList } from '../onboarding/EOnboardingPages'

export enum EManualBackupRoutes {
  ManualBackupSelectWallet = 'ManualBackupSelectWallet',
}

/** Goes on with the onboarding's pages for a recovery phrase. */
export type ManualBackupParamList = {
  [EManualBackupRoutes.ManualBackupSelectWallet]: undefined
} & Pick<
  OnboardingPagesParamList,
  | EOnboardingPages.BeforeShowRecoveryPhrase
  | EOnboardingPages.RecoveryPhrase
  | EOnboardingPages.VerifyRecoverPhrase
>
