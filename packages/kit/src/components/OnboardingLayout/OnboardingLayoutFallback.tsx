import { OnboardingLayout } from './OnboardingLayout'

/** Stands in for a page while its code is loaded. */
export const OnboardingLayoutFallback = () => (
  <OnboardingLayout>
    <OnboardingLayout.Header showBackButton={false} showLanguageSelector={false} />
    <OnboardingLayout.Body />
  </OnboardingLayout>
)
