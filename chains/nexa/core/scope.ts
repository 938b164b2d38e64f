/*
 * Defines the chain's core scope; the signing code is imported only once load runs.
 */
import { IMPL_NEXA } from '@shared/networks/chainImpls'
import { CoreChainScopeBase } from '../../base/core/CoreChainScopeBase'

export const scope = new CoreChainScopeBase({
  impl: IMPL_NEXA,
  load: async () => (await import('./CoreChainSoftware')).CoreChainSoftware,
})
