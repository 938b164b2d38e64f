import { page, type PageTable } from '@kit/routes/pageTable'
import { EOnboardingPages, type OnboardingPagesParamList } from '@shared/routes'

/** For who has no wallet here, and uses those of the browser. */
export const connectWalletPages = {
  [EOnboardingPages.ConnectWallet]: page(() => import('./ConnectWalletPage')),
  [EOnboardingPages.ConnectWalletOptions]: page(() => import('./ConnectWalletOptions')),
} satisfies PageTable<OnboardingPagesParamList>
