/*
 * Ties the routes of the asset list and of the site requests to their pages. The pages are
 * imported dynamically, so loading these tables doesn't load the pages, and the satisfies clauses
 * check each table against the param list of its stack.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import {
  EDAppConnectionModal,
  EModalAssetListRoutes,
  type DAppConnectionParamList,
  type ModalAssetListParamList,
} from '@shared/routes'

export const assetListPages = {
  [EModalAssetListRoutes.TokenList]: page(() => import('./TokenListWithProvider')),
  [EModalAssetListRoutes.TokenManagerModal]: page(() => import('./TokenManagerModalContainer')),
  [EModalAssetListRoutes.AddCustomTokenModal]: page(() => import('./AddCustomTokenModalWithMirror')),
  [EModalAssetListRoutes.RiskTokenManager]: page(() => import('./RiskTokenManager')),
} satisfies PageTable<ModalAssetListParamList>

/** For sites, in their stack. */
export const siteTokenPages = {
  [EDAppConnectionModal.AddCustomTokenModal]: page(() => import('./AddCustomTokenFromSite')),
} satisfies PageTable<DAppConnectionParamList>
