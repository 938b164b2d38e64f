/*
 * Ties the software signing of Conflux to its chain, importing the class when `load` is called.
 */
import { IMPL_CFX } from '@shared/networks/chainImpls'
import { CoreChainScopeBase } from '../../base/core/CoreChainScopeBase'

export const scope = new CoreChainScopeBase({
  impl: IMPL_CFX,
  load: async () => (await import('./CoreChainSoftware')).CoreChainSoftware,
})
