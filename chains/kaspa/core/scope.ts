/*
 * Ties Kaspa's chain identifier to its core class, imported when `load` is called.
 */
import { IMPL_KASPA } from '@shared/networks/chainImpls'
import { CoreChainScopeBase } from '../../base/core/CoreChainScopeBase'

export const scope = new CoreChainScopeBase({
  impl: IMPL_KASPA,
  load: async () => (await import('./CoreChainSoftware')).CoreChainSoftware,
})
