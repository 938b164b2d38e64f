/*
 * Maps each onboarding route to the page that it shows. Pages are given to `page` as functions
 * around a dynamic import, so a page's module is requested when its function is called, not when
 * this table is imported.
 */
import type { PageTable } from '@kit/routes/pageTable'
import { EOnboardingPagesV2, type OnboardingPagesV2ParamList } from '@shared/routes'
import { framedPage as page } from '../framedPage'

/**
 * `satisfies` checks the table against the route params without widening its type. A new page
 * needs its route in `OnboardingPagesV2ParamList` and an entry here, with the import path as a
 * literal so that bundlers can find it. Wallet setup is the one page that passes an option.
 */
export const addWalletPages = {
  [EOnboardingPagesV2.GetStarted]: page(() => import('./GetStarted')),
  [EOnboardingPagesV2.AddExistingWallet]: page(() => import('./AddExistingWallet')),
  [EOnboardingPagesV2.CreateOrImportWallet]: page(() => import('./CreateOrImportWallet')),
  [EOnboardingPagesV2.PickYourDevice]: page(() => import('./PickYourDevice')),
  [EOnboardingPagesV2.ConnectYourDevice]: page(() => import('./ConnectYourDevice')),
  [EOnboardingPagesV2.CheckAndUpdate]: page(() => import('./CheckAndUpdate')),
  [EOnboardingPagesV2.ConnectQRCode]: page(() => import('./ConnectQRCode')),
  [EOnboardingPagesV2.ConnectExternalWallet]: page(() => import('./ConnectExternalWallet')),
  [EOnboardingPagesV2.FinalizeWalletSetup]: page(() => import('./FinalizeWalletSetup'), {
    allowDisableClose: true,
  }),
  [EOnboardingPagesV2.ImportPhraseOrPrivateKey]: page(() => import('./ImportPhraseOrPrivateKey')),
  [EOnboardingPagesV2.ImportDorvek]: page(() => import('./ImportDorvek')),
  [EOnboardingPagesV2.ImportWatchedAccount]: page(() => import('./ImportWatchedAccount')),
  [EOnboardingPagesV2.BackupWalletReminder]: page(() => import('./BackupWalletReminder')),
  [EOnboardingPagesV2.ShowRecoveryPhrase]: page(() => import('./ShowRecoveryPhrase')),
  [EOnboardingPagesV2.VerifyRecoveryPhrase]: page(() => import('./VerifyRecoveryPhrase')),
  [EOnboardingPagesV2.SelectPrivateKeyNetwork]: page(() => import('./SelectPrivateKeyNetwork')),
} satisfies PageTable<OnboardingPagesV2ParamList>
