import type { RootModalNavigatorConfig } from '@components/index'
import { EOnboardingV2Routes } from '@shared/routes'
import { onboardingPagesV2 } from './onboardingPagesV2'

export const onboardingRouterV2Config: readonly RootModalNavigatorConfig<EOnboardingV2Routes>[] = [
  { name: EOnboardingV2Routes.OnboardingV2, children: onboardingPagesV2 },
]
