/*
 * Shows the recipient form with the address from the route. It is wrapped in the account selector
 * and in the swap store that the route names, so the form can reach both.
 */
import { AccountSelectorProviderMirror } from '@kit/components/AccountSelector'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { SwapProviderMirror } from '@kit/states/jotai/contexts/swap'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import type { EModalSwapRoutes, ModalSwapParamList } from '@shared/routes/modals/EModalSwapRoutes'
import { RecipientForm } from '../recipient/RecipientForm'

/**
 * Kept outside the component, like config, so that both are the same objects on each render.
 */
const slots = [0, 1]
const config = { sceneName: EAccountSelectorSceneName.swap, sceneUrl: '' }

export default function SwapToAnotherAddress() {
  const { params } = useAppRoute<ModalSwapParamList, EModalSwapRoutes.SwapToAnotherAddress>()
  return (
    <AccountSelectorProviderMirror config={config} enabledNum={slots}>
      <SwapProviderMirror storeName={params.storeName}>
        <RecipientForm address={params.address} />
      </SwapProviderMirror>
    </AccountSelectorProviderMirror>
  )
}
