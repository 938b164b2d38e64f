import { closeModalPages } from '@kit/utils/closeModalPages'
import { openOnboardingPage } from '@kit/routes/onboarding/openOnboardingPage'
import { wait } from '@shared/helpers/timingHelpers'
import { EOnboardingPagesV2, type OnboardingPagesV2ParamList } from '@shared/routes'

type StartParams = OnboardingPagesV2ParamList[EOnboardingPagesV2.GetStarted]

async function toOnBoardingPage({ params }: { params?: StartParams } = {}): Promise<void> {
  await closeModalPages()
  await wait(150)
  openOnboardingPage({ screen: EOnboardingPagesV2.GetStarted, params: { ...params } })
}

/** The way to a new wallet, from anywhere. */
export const useToOnBoardingPage = () => toOnBoardingPage
