import { AccountSelectorProviderMirror } from '@kit/components/AccountSelector'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { WalletAddress } from '../walletAddress/WalletAddress'

const slots = [0]
const home = { sceneName: EAccountSelectorSceneName.home, sceneUrl: '' }

/** The addresses of one account on all networks. */
export default function WalletAddressPage() {
  return (
    <AccountSelectorProviderMirror enabledNum={slots} config={home}>
      <WalletAddress />
    </AccountSelectorProviderMirror>
  )
}
