import { AccountSelectorProviderMirror } from '@kit/components/AccountSelector'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import type { EModalAssetListRoutes, ModalAssetListParamList } from '@shared/routes'
import { AddCustomToken } from '../addCustomToken/AddCustomToken'

const home = { sceneName: EAccountSelectorSceneName.home }
const slots = [0]

export default function AddCustomTokenModalWithMirror() {
  const { params } = useAppRoute<ModalAssetListParamList, EModalAssetListRoutes.AddCustomTokenModal>()
  return (
    <AccountSelectorProviderMirror config={home} enabledNum={slots}>
      <AddCustomToken {...params} />
    </AccountSelectorProviderMirror>
  )
}
