import { page, type PageTable } from '@kit/routes/pageTable'
import { EChainSelectorPages, type ChainSelectorParamList } from '@shared/routes'

export const selectNetworkPages = {
  [EChainSelectorPages.AccountChainSelector]: page(() => import('./AccountChainSelectorPage')),
  [EChainSelectorPages.ChainSelector]: page(() => import('./ChainSelectorPage')),
  [EChainSelectorPages.AddCustomNetwork]: page(() => import('./AddCustomNetwork')),
  [EChainSelectorPages.AllNetworksManager]: page(() => import('./AllNetworksManagerPage')),
} satisfies PageTable<ChainSelectorParamList>
