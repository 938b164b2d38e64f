import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { FinalizeWalletSetupPage } from '../components/FinalizeWalletSetup/FinalizeWalletSetupPage'

/** What is made here is then selected on the home page. */
export default function FinalizeWalletSetup() {
  return (
    <HomeAccountSelectorProviderMirror>
      <FinalizeWalletSetupPage />
    </HomeAccountSelectorProviderMirror>
  )
}
