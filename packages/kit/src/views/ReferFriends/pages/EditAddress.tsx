/*
 * Gives the address form an account selector of its own, limited to the networks the route allows.
 */
import { AccountSelectorProviderMirror } from '@kit/components/AccountSelector'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import type { EModalReferFriendsRoutes, ModalReferFriendsParamList } from '@shared/routes'
import { BasicEditAddress } from '../address/BasicEditAddress'

/**
 * This and slots sit outside the component so that renders share the same objects.
 */
const scene = { sceneName: EAccountSelectorSceneName.addressInput, sceneUrl: '' }
const slots = [0]

export default function EditAddress() {
  const { params } = useAppRoute<ModalReferFriendsParamList, EModalReferFriendsRoutes.EditAddress>()
  // Without params the list is empty, and so there is no default network; otherwise its first
  // entry is the default.
  const { enabledNetworks = [] } = params ?? {}
  return (
    <AccountSelectorProviderMirror
      config={scene}
      enabledNum={slots}
      availableNetworksMap={{ 0: { networkIds: enabledNetworks, defaultNetworkId: enabledNetworks[0] } }}
    >
      <BasicEditAddress enabledNetworks={enabledNetworks} />
    </AccountSelectorProviderMirror>
  )
}
