/*
 * Ties the chain's software signer to its impl, importing it on load.
 */
import { IMPL_CKB } from '@shared/networks/chainImpls'
import { CoreChainScopeBase } from '../../base/core/CoreChainScopeBase'

export const scope = new CoreChainScopeBase({
  impl: IMPL_CKB,
  load: async () => (await import('./CoreChainSoftware')).CoreChainSoftware,
})
