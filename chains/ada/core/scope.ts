/*
 * Ties the Ada implementation to its software signer, whose module is imported only when load is
 * called.
 */
import { IMPL_ADA } from '@shared/networks/chainImpls'
import { CoreChainScopeBase } from '../../base/core/CoreChainScopeBase'

export const scope = new CoreChainScopeBase({
  impl: IMPL_ADA,
  load: async () => (await import('./CoreChainSoftware')).CoreChainSoftware,
})
