import { rootNavigationRef } from '@components/index'
import { EOnboardingV2Routes, ERootRoutes, type OnboardingParamList } from '@shared/routes'

/** Opens a page by which a wallet is added or backed up, from anywhere. */
export const openOnboardingPage = (page: OnboardingParamList[EOnboardingV2Routes.OnboardingV2]): void =>
  rootNavigationRef.navigate(ERootRoutes.Onboarding, {
    screen: EOnboardingV2Routes.OnboardingV2,
    params: page,
  })
