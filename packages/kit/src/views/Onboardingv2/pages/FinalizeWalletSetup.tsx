import { AccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { FinalizeWalletSetupPage } from '../components/FinalizeWalletSetup/FinalizeWalletSetupPage'

/** What is made here is then selected on the home page. */
export default function FinalizeWalletSetup() {
  return (
    <AccountSelectorProviderMirror config={{ sceneName: EAccountSelectorSceneName.home }} enabledNum={[0]}>
      <FinalizeWalletSetupPage />
    </AccountSelectorProviderMirror>
  )
}
