import { EOnboardingPagesV2, type OnboardingPagesV2ParamList } from '@shared/routes'
import { pages } from '../pages'
import type { PageTable } from '../PageTable'

export const onboardingPagesV2: PageTable<OnboardingPagesV2ParamList> = [
  { name: EOnboardingPagesV2.GetStarted, component: pages.Onboardingv2.GetStarted },
  { name: EOnboardingPagesV2.AddExistingWallet, component: pages.Onboardingv2.AddExistingWallet },
  { name: EOnboardingPagesV2.CreateOrImportWallet, component: pages.Onboardingv2.CreateOrImportWallet },
  { name: EOnboardingPagesV2.FinalizeWalletSetup, component: pages.Onboardingv2.FinalizeWalletSetup },
  {
    name: EOnboardingPagesV2.ImportPhraseOrPrivateKey,
    component: pages.Onboardingv2.ImportPhraseOrPrivateKey,
  },
  { name: EOnboardingPagesV2.ImportWatchedAccount, component: pages.Onboardingv2.ImportWatchedAccount },
  { name: EOnboardingPagesV2.BackupWalletReminder, component: pages.Onboardingv2.BackupWalletReminder },
  { name: EOnboardingPagesV2.ShowRecoveryPhrase, component: pages.Onboardingv2.ShowRecoveryPhrase },
  { name: EOnboardingPagesV2.VerifyRecoveryPhrase, component: pages.Onboardingv2.VerifyRecoveryPhrase },
  { name: EOnboardingPagesV2.SelectPrivateKeyNetwork, component: pages.Onboardingv2.SelectPrivateKeyNetwork },
]
