import { withStaticProperties } from '@components/index'
import { OnboardingLayoutBody } from './OnboardingLayoutBody'
import { OnboardingLayoutHeader } from './OnboardingLayoutHeader'
import { OnboardingLayoutRoot } from './OnboardingLayoutRoot'

/** The frame that the pages for adding a wallet have in common. */
export const OnboardingLayout = withStaticProperties(OnboardingLayoutRoot, {
  Header: OnboardingLayoutHeader,
  Body: OnboardingLayoutBody,
})
