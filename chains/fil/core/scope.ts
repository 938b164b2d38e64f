/*
 * Ties the chain's implementation id to its signing code, which is imported when load runs.
 */
import { IMPL_FIL } from '@shared/networks/chainImpls'
import { CoreChainScopeBase } from '../../base/core/CoreChainScopeBase'

export const scope = new CoreChainScopeBase({
  impl: IMPL_FIL,
  load: async () => (await import('./CoreChainSoftware')).CoreChainSoftware,
})
