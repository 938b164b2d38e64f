/*
 * Lists the ten pages for adding, importing and backing up a wallet under the V2 onboarding
 * routes. Their components are made by onboardingPage in `pages`, not by the plain lazy loader
 * that serves the other groups.
 */
import { EOnboardingPagesV2, type OnboardingPagesV2ParamList } from '@shared/routes'
import { pages } from '../pages'
import type { PageTable } from '../PageTable'

/**
 * The group is spelled with a small v in `pages`, unlike EOnboardingPagesV2.
 */
const { Onboardingv2 } = pages

/** They bring their own header. */
const headerShown = false

/**
 * A row added without headerShown would fall back to the navigator's default header.
 * FinalizeWalletSetup is the only row with allowDisableClose.
 */
export const onboardingPagesV2: PageTable<OnboardingPagesV2ParamList> = [
  { name: EOnboardingPagesV2.GetStarted, component: Onboardingv2.GetStarted, headerShown },
  { name: EOnboardingPagesV2.AddExistingWallet, component: Onboardingv2.AddExistingWallet, headerShown },
  {
    name: EOnboardingPagesV2.CreateOrImportWallet,
    component: Onboardingv2.CreateOrImportWallet,
    headerShown,
  },
  {
    name: EOnboardingPagesV2.FinalizeWalletSetup,
    component: Onboardingv2.FinalizeWalletSetup,
    headerShown,
    allowDisableClose: true,
  },
  {
    name: EOnboardingPagesV2.ImportPhraseOrPrivateKey,
    component: Onboardingv2.ImportPhraseOrPrivateKey,
    headerShown,
  },
  {
    name: EOnboardingPagesV2.ImportWatchedAccount,
    component: Onboardingv2.ImportWatchedAccount,
    headerShown,
  },
  {
    name: EOnboardingPagesV2.BackupWalletReminder,
    component: Onboardingv2.BackupWalletReminder,
    headerShown,
  },
  { name: EOnboardingPagesV2.ShowRecoveryPhrase, component: Onboardingv2.ShowRecoveryPhrase, headerShown },
  {
    name: EOnboardingPagesV2.VerifyRecoveryPhrase,
    component: Onboardingv2.VerifyRecoveryPhrase,
    headerShown,
  },
  {
    name: EOnboardingPagesV2.SelectPrivateKeyNetwork,
    component: Onboardingv2.SelectPrivateKeyNetwork,
    headerShown,
  },
]
