/*
 * Hands the route's params to AddCustomToken inside the mirror of the home account selector, so
 * that whatever is rendered there can read the selector's context.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import type { EModalAssetListRoutes, ModalAssetListParamList } from '@shared/routes'
import { AddCustomToken } from '../addCustomToken/AddCustomToken'

export default function AddCustomTokenModalWithMirror() {
  const { params } = useAppRoute<ModalAssetListParamList, EModalAssetListRoutes.AddCustomTokenModal>()
  return (
    <HomeAccountSelectorProviderMirror>
      <AddCustomToken {...params} />
    </HomeAccountSelectorProviderMirror>
  )
}
