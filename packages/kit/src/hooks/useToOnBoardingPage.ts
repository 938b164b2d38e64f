import { rootNavigationRef } from '@components/index'
import { closeModalPages } from '@kit/utils/closeModalPages'
import { wait } from '@shared/helpers/timingHelpers'
import { EOnboardingPagesV2, EOnboardingV2Routes, ERootRoutes } from '@shared/routes'
import type { OnboardingPagesV2ParamList } from '@shared/routes'

type StartParams = OnboardingPagesV2ParamList[EOnboardingPagesV2.GetStarted]

async function toOnBoardingPage({ params }: { params?: StartParams } = {}): Promise<void> {
  await closeModalPages()
  await wait(150)
  rootNavigationRef.navigate(ERootRoutes.Onboarding, {
    screen: EOnboardingV2Routes.OnboardingV2,
    params: { screen: EOnboardingPagesV2.GetStarted, params: { ...params } },
  })
}

/** The way to a new wallet, from anywhere. */
export const useToOnBoardingPage = () => toOnBoardingPage
