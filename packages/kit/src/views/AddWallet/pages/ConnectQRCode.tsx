import { OpenedOnce } from '@kit/components/OpenedOnce/OpenedOnce'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import type { EOnboardingPagesV2, OnboardingPagesV2ParamList } from '@shared/routes'
import { ConnectQRCodePage } from '../components/ConnectQRCode/ConnectQRCodePage'

/** The wallet that is made here is then selected on the home page. With a code that was scanned before, that is at once. */
export default function ConnectQRCode() {
  const { params } = useAppRoute<OnboardingPagesV2ParamList, EOnboardingPagesV2.ConnectQRCode>()
  const page = <ConnectQRCodePage />
  return (
    <HomeAccountSelectorProviderMirror>
      {params?.scanned ? <OpenedOnce visit={params.scanned}>{page}</OpenedOnce> : page}
    </HomeAccountSelectorProviderMirror>
  )
}
