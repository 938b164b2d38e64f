/*
 * Renders the onboarding stack from onboardingRouterV2Config, with the onboarding page type fixed.
 */
import { EPageType, RootModalNavigator } from '@components/index'
import { onboardingRouterV2Config } from './onboardingRouterV2Config'

export const OnboardingNavigator = () => (
  <RootModalNavigator config={onboardingRouterV2Config} pageType={EPageType.onboarding} />
)
