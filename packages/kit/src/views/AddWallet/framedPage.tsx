import { LazyLoadPage, type PageLoader } from '@kit/components/LazyLoadPage/LazyLoadPage'
import { OnboardingLayoutFallback } from '@kit/components/OnboardingLayout/OnboardingLayoutFallback'
import type { PageSettings } from '@kit/routes/pageTable'

/** A page whose frame is there before its code. */
export const framedPage = (loader: PageLoader, settings?: PageSettings) => ({
  component: LazyLoadPage(loader, { fallback: <OnboardingLayoutFallback /> }),
  headerShown: false,
  ...settings,
})
