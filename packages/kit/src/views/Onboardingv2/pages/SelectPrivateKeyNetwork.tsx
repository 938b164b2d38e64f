/*
 * Chooses between the list of detected networks and a page for when there are none, and gives the
 * list the account selector of the home scene.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { AccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import type { EOnboardingPagesV2, OnboardingPagesV2ParamList } from '@shared/routes'
import { NoNetwork } from '../components/SelectPrivateKeyNetwork/NoNetwork'
import { SelectPrivateKeyNetworkView } from '../components/SelectPrivateKeyNetwork/SelectPrivateKeyNetworkView'
import { useCloseWithoutSecret } from '../hooks/useCloseWithoutSecret'

/** What is added here is then selected on the home page. */
export default function SelectPrivateKeyNetwork() {
  const { params } = useAppRoute<OnboardingPagesV2ParamList, EOnboardingPagesV2.SelectPrivateKeyNetwork>()
  // Only a private key travels as a handle; for the other kinds there is no secret to watch over.
  // As a hook it has to run before the early return below.
  useCloseWithoutSecret(params.importType === 'privateKey' ? params.inputHandle : undefined)
  if (params.detectedNetworks.length === 0) return <NoNetwork />
  return (
    <AccountSelectorProviderMirror config={{ sceneName: EAccountSelectorSceneName.home }} enabledNum={[0]}>
      <SelectPrivateKeyNetworkView params={params} />
    </AccountSelectorProviderMirror>
  )
}
