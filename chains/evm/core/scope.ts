/*
 * Ties the EVM implementation to its signing class, which is imported only when `load` runs.
 */
import { IMPL_EVM } from '@shared/networks/chainImpls'
import { CoreChainScopeBase } from '../../base/core/CoreChainScopeBase'

export const scope = new CoreChainScopeBase({
  impl: IMPL_EVM,
  load: async () => (await import('./CoreChainSoftware')).CoreChainSoftware,
})
