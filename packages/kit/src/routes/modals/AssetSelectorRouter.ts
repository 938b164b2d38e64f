/*
 * Pairs three selector routes with lazily loaded pages. The derive-types row borrows its component
 * from the WalletAddress group, so a change to that page shows here as well.
 */
import { EAssetSelectorRoutes, type AssetSelectorParamList } from '@shared/routes'
import { pages } from '../pages'
import type { PageTable } from '../PageTable'

export const AssetSelectorRouter: PageTable<AssetSelectorParamList> = [
  { name: EAssetSelectorRoutes.TokenSelector, component: pages.AssetSelector.TokenSelectorModal },
  {
    name: EAssetSelectorRoutes.DeriveTypesAddressSelector,
    component: pages.WalletAddress.DeriveTypesAddressPage,
  },
  {
    name: EAssetSelectorRoutes.AggregateTokenSelector,
    component: pages.AssetSelector.AggregateTokenSelectorWithProvider,
  },
]
