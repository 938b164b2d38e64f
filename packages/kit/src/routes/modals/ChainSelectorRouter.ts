/*
 * Ties four chain selector routes to components of a single group in `pages`. The rows set nothing
 * but name and component, so header, path and closing are left to the navigator's defaults.
 */
import { EChainSelectorPages, type ChainSelectorParamList } from '@shared/routes'
import { pages } from '../pages'
import type { PageTable } from '../PageTable'

export const ChainSelectorRouter: PageTable<ChainSelectorParamList> = [
  { name: EChainSelectorPages.AccountChainSelector, component: pages.ChainSelector.AccountChainSelectorPage },
  { name: EChainSelectorPages.ChainSelector, component: pages.ChainSelector.ChainSelectorPage },
  { name: EChainSelectorPages.AddCustomNetwork, component: pages.ChainSelector.AddCustomNetwork },
  { name: EChainSelectorPages.AllNetworksManager, component: pages.ChainSelector.AllNetworksManagerPage },
]
