/*
 * Builds the route entry of an onboarding page that is loaded lazily. The layout's fallback is
 * shown while the code loads, and a framed failure with a retry if that doesn't work. The settings
 * are spread last, so a page can override the defaults, such as the hidden header.
 */
import { LazyLoadPage, type PageLoader } from '@kit/components/LazyLoadPage/LazyLoadPage'
import { PageLoadFailure } from '@kit/components/LazyLoadPage/PageLoadFailure'
import { OnboardingLayout } from '@kit/components/OnboardingLayout/OnboardingLayout'
import { OnboardingLayoutFallback } from '@kit/components/OnboardingLayout/OnboardingLayoutFallback'
import type { PageSettings } from '@kit/routes/pageTable'
import type { LoadFailureProps } from '@shared/lazyLoad/LazyLoad'

/**
 * A page brings its own layout, and here the page didn't load, so the frame is drawn again around
 * the retry.
 */
const FramedFailure = ({ onRetry }: LoadFailureProps) => (
  <OnboardingLayout>
    <OnboardingLayout.Header showLanguageSelector={false} />
    <OnboardingLayout.Body>
      <PageLoadFailure onRetry={onRetry} />
    </OnboardingLayout.Body>
  </OnboardingLayout>
)

/** A page whose frame is there before its code. */
export const framedPage = (loader: PageLoader, settings?: PageSettings) => ({
  component: LazyLoadPage(loader, { fallback: <OnboardingLayoutFallback />, Failure: FramedFailure }),
  headerShown: false,
  ...settings,
})
