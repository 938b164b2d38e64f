import { AccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { SelectPrivateKeyNetworkView } from '../components/SelectPrivateKeyNetwork/SelectPrivateKeyNetworkView'

/** What is added here is then selected on the home page. */
export default function SelectPrivateKeyNetwork() {
  return (
    <AccountSelectorProviderMirror config={{ sceneName: EAccountSelectorSceneName.home }} enabledNum={[0]}>
      <SelectPrivateKeyNetworkView />
    </AccountSelectorProviderMirror>
  )
}
