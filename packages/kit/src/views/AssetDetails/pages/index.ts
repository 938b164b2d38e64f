/*
 * Maps each detail route to a page whose module is imported on demand; satisfies checks the table
 * against the route params without widening its type.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { EModalAssetDetailRoutes, type ModalAssetDetailParamList } from '@shared/routes'

export const assetDetailsPages = {
  [EModalAssetDetailRoutes.TokenDetails]: page(() => import('./TokenDetailsModal')),
  [EModalAssetDetailRoutes.NFTDetails]: page(() => import('./NftDetails')),
  [EModalAssetDetailRoutes.HistoryDetails]: page(() => import('./HistoryDetails')),
} satisfies PageTable<ModalAssetDetailParamList>
