/*
 * Closes the modal pages that are in front, then opens the first onboarding page.
 */
import { useCallback } from 'react'
import { wait } from '@shared/helpers/timingHelpers'
import { EOnboardingPagesV2, type OnboardingPagesV2ParamList } from '@shared/routes'
import { closeModalPages, PAGE_LEAVE_MS } from './closeRootPages'
import { openOnboardingPage } from './openOnboardingPage'

type Request = { params?: OnboardingPagesV2ParamList[EOnboardingPagesV2.GetStarted] }

/** For whatever offers to add a wallet. */
export const useToOnBoardingPage = (): ((request?: Request) => Promise<void>) =>
  useCallback(async ({ params } = {}) => {
    await closeModalPages()
    // Added to the wait after each closed page: two modals take at least 2 × 150 + 150 = 450 ms.
    await wait(PAGE_LEAVE_MS)
    openOnboardingPage({ screen: EOnboardingPagesV2.GetStarted, params: { ...params } })
  }, [])
