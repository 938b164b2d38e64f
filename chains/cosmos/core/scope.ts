/*
 * Ties the Cosmos implementation id to its signing class, imported only when load runs.
 */
import { IMPL_COSMOS } from '@shared/networks/chainImpls'
import { CoreChainScopeBase } from '../../base/core/CoreChainScopeBase'

export const scope = new CoreChainScopeBase({
  impl: IMPL_COSMOS,
  load: async () => (await import('./CoreChainSoftware')).CoreChainSoftware,
})
