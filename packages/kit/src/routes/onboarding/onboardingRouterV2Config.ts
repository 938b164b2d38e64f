/*
 * Describes a single onboarding stack from two page tables. Should both define a route, the row of
 * backupPages wins, since it is spread last.
 */
import type { RootModalNavigatorConfig } from '@components/index'
import { addWalletPages } from '@kit/views/AddWallet/pages'
import { backupPages } from '@kit/views/CloudBackup/pages'
import { EOnboardingV2Routes } from '@shared/routes'
import { listPages } from '../pageTable'

export const onboardingRouterV2Config: readonly RootModalNavigatorConfig<EOnboardingV2Routes>[] = [
  { name: EOnboardingV2Routes.OnboardingV2, children: listPages({ ...addWalletPages, ...backupPages }) },
]
