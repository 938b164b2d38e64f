/*
 * Ties TON to its signing class, which is imported only when load runs.
 */
import { IMPL_TON } from '@shared/networks/chainImpls'
import { CoreChainScopeBase } from '../../base/core/CoreChainScopeBase'

export const scope = new CoreChainScopeBase({
  impl: IMPL_TON,
  load: async () => (await import('./CoreChainSoftware')).CoreChainSoftware,
})
