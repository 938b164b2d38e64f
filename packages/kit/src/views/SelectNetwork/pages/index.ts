/*
 * Maps the routes for choosing and managing networks to their pages, in one table for the wallet's
 * own stack and one for requests from sites.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import {
  EChainSelectorPages,
  EDAppConnectionModal,
  type ChainSelectorParamList,
  type DAppConnectionParamList,
} from '@shared/routes'

/**
 * Each page is imported inside a function, so its code is loaded on demand. With satisfies the
 * table is checked against the route params and keeps its exact type.
 */
export const selectNetworkPages = {
  [EChainSelectorPages.AccountChainSelector]: page(() => import('./AccountChainSelectorPage')),
  [EChainSelectorPages.ChainSelector]: page(() => import('./ChainSelectorPage')),
  [EChainSelectorPages.AddCustomNetwork]: page(() => import('./AddCustomNetwork')),
  [EChainSelectorPages.AllNetworksManager]: page(() => import('./AllNetworksManagerPage')),
} satisfies PageTable<ChainSelectorParamList>

/** For sites, in their stack. */
export const siteNetworkPages = {
  [EDAppConnectionModal.AddCustomNetworkModal]: page(() => import('./AddCustomNetworkFromSite')),
} satisfies PageTable<DAppConnectionParamList>
