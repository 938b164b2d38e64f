/*
 * Reads the detected networks from the route and shows either the choice between them or, if there
 * are none, a page that says so.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { useCloseWithoutSecret } from '@kit/hooks/useCloseWithoutSecret'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import type { EOnboardingPagesV2, OnboardingPagesV2ParamList } from '@shared/routes'
import { NoNetwork } from '../components/SelectPrivateKeyNetwork/NoNetwork'
import { SelectPrivateKeyNetworkView } from '../components/SelectPrivateKeyNetwork/SelectPrivateKeyNetworkView'

/** What is added here is then selected on the home page. */
export default function SelectPrivateKeyNetwork() {
  const { params } = useAppRoute<OnboardingPagesV2ParamList, EOnboardingPagesV2.SelectPrivateKeyNetwork>()
  // Only a private key comes with a handle; other imports pass undefined. The hook has to stay
  // above the early return, as React needs the same hooks on each render.
  useCloseWithoutSecret(params.importType === 'privateKey' ? params.inputHandle : undefined)
  if (params.detectedNetworks.length === 0) return <NoNetwork />
  return (
    <HomeAccountSelectorProviderMirror>
      <SelectPrivateKeyNetworkView params={params} />
    </HomeAccountSelectorProviderMirror>
  )
}
