/*
 * Names the pages of the older onboarding stack and types their params, including the steps of the
 * V4 migration. The list is what `EModalRoutes.OnboardingModal` accepts as inner screens. Params
 * shared with the newer pages, such as those for the recovery phrase and for finishing the setup,
 * come from common types, so changing one of these affects both generations.
 */
import type { V4MigrationSummary } from '@shared/types/v4Migration'
import type { FinalizeWalletSetupParams } from './FinalizeWalletSetupParams'
import type { RecoveryPhraseParams } from './RecoveryPhraseParams'

/** The first generation of onboarding pages, in a modal stack. */
export enum EOnboardingPages {
  /**
   * Several values, such as this one and `ConnectYourDevice`, are the same text in
   * `EOnboardingPagesV2` but take other params there. Use the member of the right enum, never the
   * bare string.
   */
  GetStarted = 'GetStarted',
  V4MigrationGetStarted = 'V4MigrationGetStarted',
  V4MigrationPreview = 'V4MigrationPreview',
  V4MigrationPrivateKey = 'V4MigrationPrivateKey',
  V4MigrationProcess = 'V4MigrationProcess',
  V4MigrationDone = 'V4MigrationDone',
  ConnectYourDevice = 'ConnectYourDevice',
  KelvraHardwareWallet = 'KelvraHardwareWallet',
  ActivateDevice = 'ActivateDevice',
  BeforeShowRecoveryPhrase = 'BeforeShowRecoveryPhrase',
  RecoveryPhrase = 'RecoveryPhrase',
  VerifyRecoverPhrase = 'VerifyRecoverPhrase',
  ImportWalletOptions = 'ImportWalletOptions',
  ImportRecoveryPhrase = 'ImportRecoveryPhrase',
  ImportPrivateKey = 'ImportPrivateKey',
  ImportAddress = 'ImportAddress',
  ImportCloudBackup = 'ImportCloudBackup',
  ConnectWallet = 'ConnectWallet',
  ConnectWalletOptions = 'ConnectWalletOptions',
  ConnectWalletSelectNetworks = 'ConnectWalletSelectNetworks',
  FinalizeWalletSetup = 'FinalizeWalletSetup',
  ImportDorvek = 'ImportDorvek',
  DeviceManagementGuide = 'DeviceManagementGuide',
  PromptWebDeviceAccess = 'PromptWebDeviceAccess',
}

/** Outside wallets of one chain family. */
export type ConnectWalletParams = { impl?: string; title?: string } | undefined

/**
 * Where the type is `undefined` or includes it, the page can be opened without a `params`
 * argument; `ActivateDevice`, for one, can't.
 */
export type OnboardingPagesParamList = {
  [EOnboardingPages.GetStarted]: undefined
  [EOnboardingPages.V4MigrationGetStarted]: { isAutoStartOnMount?: boolean } | undefined
  [EOnboardingPages.V4MigrationPreview]: undefined
  /**
   * Identifies the account and how to show it; the private key itself isn't among the params.
   */
  [EOnboardingPages.V4MigrationPrivateKey]: { accountId: string; name: string; address: string }
  [EOnboardingPages.V4MigrationProcess]: undefined
  [EOnboardingPages.V4MigrationDone]: { summary: V4MigrationSummary }
  [EOnboardingPages.ConnectYourDevice]: undefined
  [EOnboardingPages.KelvraHardwareWallet]: undefined
  [EOnboardingPages.ActivateDevice]: { deviceType: string }
  /**
   * The three recovery phrase pages take the same type, so one can hand its params on to the next
   * unchanged.
   */
  [EOnboardingPages.BeforeShowRecoveryPhrase]: RecoveryPhraseParams
  [EOnboardingPages.RecoveryPhrase]: RecoveryPhraseParams
  [EOnboardingPages.VerifyRecoverPhrase]: RecoveryPhraseParams
  [EOnboardingPages.ImportWalletOptions]: undefined
  [EOnboardingPages.ImportRecoveryPhrase]: undefined
  [EOnboardingPages.ImportPrivateKey]: undefined
  [EOnboardingPages.ImportAddress]: undefined
  [EOnboardingPages.ImportCloudBackup]: undefined
  [EOnboardingPages.ConnectWallet]: ConnectWalletParams
  [EOnboardingPages.ConnectWalletOptions]: undefined
  [EOnboardingPages.ConnectWalletSelectNetworks]: undefined
  [EOnboardingPages.FinalizeWalletSetup]: FinalizeWalletSetupParams
  [EOnboardingPages.ImportDorvek]: undefined
  [EOnboardingPages.DeviceManagementGuide]: undefined
  [EOnboardingPages.PromptWebDeviceAccess]: undefined
}
