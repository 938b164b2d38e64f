/*
 * Registers the chain's core, whose software part is imported only on load.
 */
import { IMPL_DOT } from '@shared/networks/chainImpls'
import { CoreChainScopeBase } from '../../base/core/CoreChainScopeBase'

export const scope = new CoreChainScopeBase({
  impl: IMPL_DOT,
  load: async () => (await import('./CoreChainSoftware')).CoreChainSoftware,
})
