import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { AllNetworksManager } from '../allNetworksManager/AllNetworksManager'

/** The user decides which networks are shown as all networks. */
export default function AllNetworksManagerPage() {
  return (
    <HomeAccountSelectorProviderMirror>
      <AllNetworksManager />
    </HomeAccountSelectorProviderMirror>
  )
}
