import { IMPL_ALGO } from '@shared/networks/chainImpls'
import { CoreChainScopeBase } from '../../base/core/CoreChainScopeBase'

export const scope = new CoreChainScopeBase({
  impl: IMPL_ALGO,
  load: async () => (await import('./CoreChainSoftware')).CoreChainSoftware,
})
