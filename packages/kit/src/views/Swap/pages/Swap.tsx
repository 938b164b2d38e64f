import { AccountSelectorProviderMirror } from '@kit/components/AccountSelector'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { SwapPageContainer } from '../form/SwapPageContainer'

const slots = [0, 1]
const config = { sceneName: EAccountSelectorSceneName.swap, sceneUrl: '' }

export default function Swap() {
  return (
    <AccountSelectorProviderMirror config={config} enabledNum={slots}>
      <SwapPageContainer />
    </AccountSelectorProviderMirror>
  )
}
