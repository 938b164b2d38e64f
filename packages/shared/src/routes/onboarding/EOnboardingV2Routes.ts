/*
 * Names the onboarding stack's one route and types its parameters as a page inside the nested
 * navigator.
 */
import type { NavigatorScreenParams } from '@react-navigation/native'
import type { OnboardingPagesV2ParamList } from './EOnboardingPagesV2'

export enum EOnboardingV2Routes {
  OnboardingV2 = 'OnboardingV2',
}

export type OnboardingParamList = {
  [EOnboardingV2Routes.OnboardingV2]: NavigatorScreenParams<OnboardingPagesV2ParamList>
}
