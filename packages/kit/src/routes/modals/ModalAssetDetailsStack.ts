/*
 * Pairs the token and history detail routes with their pages; ModalMainStack spreads these rows in
 * after the asset list rows.
 */
import { EModalAssetDetailRoutes, type ModalAssetDetailParamList } from '@shared/routes'
import { pages } from '../pages'
import type { PageTable } from '../PageTable'

export const ModalAssetDetailsStack: PageTable<ModalAssetDetailParamList> = [
  { name: EModalAssetDetailRoutes.TokenDetails, component: pages.AssetDetails.TokenDetailsModal },
  { name: EModalAssetDetailRoutes.HistoryDetails, component: pages.AssetDetails.HistoryDetails },
]
