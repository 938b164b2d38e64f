/*
 * Ties the XRP implementation to its signing code, which is imported on demand.
 */
import { IMPL_XRP } from '@shared/networks/chainImpls'
import { CoreChainScopeBase } from '../../base/core/CoreChainScopeBase'

export const scope = new CoreChainScopeBase({
  impl: IMPL_XRP,
  load: async () => (await import('./CoreChainSoftware')).CoreChainSoftware,
})
