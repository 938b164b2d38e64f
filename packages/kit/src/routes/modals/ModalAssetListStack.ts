/*
 * Lists the token list and the pages that manage its tokens. ModalMainStack spreads these rows
 * first, so the order here is also the order at the head of that stack.
 */
import { EModalAssetListRoutes, type ModalAssetListParamList } from '@shared/routes'
import { pages } from '../pages'
import type { PageTable } from '../PageTable'

export const ModalAssetListStack: PageTable<ModalAssetListParamList> = [
  { name: EModalAssetListRoutes.TokenList, component: pages.AssetList.TokenListWithProvider },
  { name: EModalAssetListRoutes.TokenManagerModal, component: pages.AssetList.TokenManagerModalContainer },
  {
    name: EModalAssetListRoutes.AddCustomTokenModal,
    component: pages.AssetList.AddCustomTokenModalWithMirror,
  },
  { name: EModalAssetListRoutes.RiskTokenManager, component: pages.AssetList.RiskTokenManager },
]
