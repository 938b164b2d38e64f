/*
 * Maps asset selector routes to pages given as dynamic imports. `satisfies` checks the table
 * against AssetSelectorParamList and still keeps its own narrower type.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { EAssetSelectorRoutes, type AssetSelectorParamList } from '@shared/routes'

export const selectTokenPages = {
  [EAssetSelectorRoutes.TokenSelector]: page(() => import('./TokenSelectorModal')),
  [EAssetSelectorRoutes.DeriveTypesAddressSelector]: page(
    () => import('@kit/views/WalletAddress/pages/DeriveTypesAddressPage'),
  ),
  [EAssetSelectorRoutes.AggregateTokenSelector]: page(() => import('./AggregateTokenSelectorWithProvider')),
} satisfies PageTable<AssetSelectorParamList>
