import { LazyLoadPage, type PageLoader } from '@kit/components/LazyLoadPage/LazyLoadPage'
import { OnboardingLayoutFallback } from '../../components/OnboardingLayout/OnboardingLayoutFallback'

/** A page of the onboarding, whose frame is there before its code. */
export const onboardingPage = (loader: PageLoader) =>
  LazyLoadPage(loader, { fallback: <OnboardingLayoutFallback /> })
