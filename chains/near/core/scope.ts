/*
 * Names NEAR's signing class, whose module is imported here only when load runs.
 */
import { IMPL_NEAR } from '@shared/networks/chainImpls'
import { CoreChainScopeBase } from '../../base/core/CoreChainScopeBase'

export const scope = new CoreChainScopeBase({
  impl: IMPL_NEAR,
  load: async () => (await import('./CoreChainSoftware')).CoreChainSoftware,
})
