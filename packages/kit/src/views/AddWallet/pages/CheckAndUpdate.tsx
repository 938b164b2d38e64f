/*
 * Takes the device out of the route params and hands it to the page component. The params are read
 * without a fallback, so the route has to be opened with deviceData.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import type { EOnboardingPagesV2, OnboardingPagesV2ParamList } from '@shared/routes'
import { CheckAndUpdatePage } from '../components/CheckAndUpdate/CheckAndUpdatePage'

export default function CheckAndUpdate() {
  const { params } = useAppRoute<OnboardingPagesV2ParamList, EOnboardingPagesV2.CheckAndUpdate>()
  return <CheckAndUpdatePage device={params.deviceData.device} />
}
