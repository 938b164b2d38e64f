/*
 * Ties the chain to its software core, imported only when `load` runs.
 */
import { IMPL_BFC } from '@shared/networks/chainImpls'
import { CoreChainScopeBase } from '../../base/core/CoreChainScopeBase'

export const scope = new CoreChainScopeBase({
  impl: IMPL_BFC,
  load: async () => (await import('./CoreChainSoftware')).CoreChainSoftware,
})
