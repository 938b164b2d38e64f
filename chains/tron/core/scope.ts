/*
 * Names Tron's software core without loading it: the import runs when load is called.
 */
import { IMPL_TRON } from '@shared/networks/chainImpls'
import { CoreChainScopeBase } from '../../base/core/CoreChainScopeBase'

export const scope = new CoreChainScopeBase({
  impl: IMPL_TRON,
  load: async () => (await import('./CoreChainSoftware')).CoreChainSoftware,
})
