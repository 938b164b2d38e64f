import { AccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { AccountSelectorPage } from '../components/AccountSelectorPage'
import { useAccountSelectorRoute } from '../hooks/useAccountSelectorRoute'

/** Where the account of a slot is chosen, and where wallets and accounts are managed. */
export default function AccountSelectorStack() {
  const { sceneName, sceneUrl, num } = useAccountSelectorRoute().params
  return (
    <AccountSelectorProviderMirror config={{ sceneName, sceneUrl }} enabledNum={[num]}>
      <AccountSelectorPage />
    </AccountSelectorProviderMirror>
  )
}
