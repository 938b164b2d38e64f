/*
 * Builds a one-row onboarding table, keyed by EOnboardingPages rather than the V2 enum of
 * onboardingPagesV2.
 */
import { EOnboardingPages, type OnboardingPagesParamList } from '@shared/routes'
import { pages } from '../pages'
import type { PageTable } from '../PageTable'

export const OnboardingRouter: PageTable<OnboardingPagesParamList> = [
  { name: EOnboardingPages.FinalizeWalletSetup, component: pages.Onboarding.FinalizeWalletSetup },
]
