/*
 * Ties Aptos to its signing code, which is imported when load runs.
 */
import { IMPL_APTOS } from '@shared/networks/chainImpls'
import { CoreChainScopeBase } from '../../base/core/CoreChainScopeBase'

export const scope = new CoreChainScopeBase({
  impl: IMPL_APTOS,
  load: async () => (await import('./CoreChainSoftware')).CoreChainSoftware,
})
