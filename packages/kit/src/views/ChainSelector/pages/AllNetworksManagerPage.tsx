/*
 * Wraps the manager of all networks in an account selector for the home scene, with slot 0 as the
 * only one enabled.
 */
import { AccountSelectorProviderMirror } from '@kit/components/AccountSelector'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { AllNetworksManager } from '../allNetworksManager/AllNetworksManager'

/**
 * Made once outside the component, so each render passes the same objects.
 */
const home = { sceneName: EAccountSelectorSceneName.home, sceneUrl: '' }
const slots = [0]

/** The user decides which networks are shown as all networks. */
export default function AllNetworksManagerPage() {
  return (
    <AccountSelectorProviderMirror config={home} enabledNum={slots}>
      <AllNetworksManager />
    </AccountSelectorProviderMirror>
  )
}
