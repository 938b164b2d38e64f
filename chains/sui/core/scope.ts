/*
 * Ties the Sui chain to its signing class, imported when `load` is called.
 */
import { IMPL_SUI } from '@shared/networks/chainImpls'
import { CoreChainScopeBase } from '../../base/core/CoreChainScopeBase'

export const scope = new CoreChainScopeBase({
  impl: IMPL_SUI,
  load: async () => (await import('./CoreChainSoftware')).CoreChainSoftware,
})
