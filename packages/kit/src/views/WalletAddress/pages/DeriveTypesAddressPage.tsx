import { AccountSelectorProviderMirror } from '@kit/components/AccountSelector'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { DeriveTypesAddress } from '../deriveTypesAddress/DeriveTypesAddress'

const slots = [0]
const home = { sceneName: EAccountSelectorSceneName.home, sceneUrl: '' }

/** The addresses of one account on one network, one for each way of deriving them. */
export default function DeriveTypesAddressPage() {
  return (
    <AccountSelectorProviderMirror enabledNum={slots} config={home}>
      <DeriveTypesAddress />
    </AccountSelectorProviderMirror>
  )
}
