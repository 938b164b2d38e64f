/*
 * Shows the token selection within the swap scene's accounts, slots 0 and 1. It reads no route
 * params itself.
 */
import { AccountSelectorProviderMirror } from '@kit/components/AccountSelector'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { SwapTokenSelectPageWithProvider } from '../tokens/SwapTokenSelectPageWithProvider'

/**
 * Created once, as is config, so renders don't hand the provider new objects.
 */
const slots = [0, 1]
const config = { sceneName: EAccountSelectorSceneName.swap, sceneUrl: '' }

export default function SwapTokenSelectModal() {
  return (
    <AccountSelectorProviderMirror config={config} enabledNum={slots}>
      <SwapTokenSelectPageWithProvider />
    </AccountSelectorProviderMirror>
  )
}
