/*
 * Defines the scope for Nostr keys; the signing code is imported only once load runs.
 */
import { IMPL_NOSTR } from '@shared/networks/chainImpls'
import { CoreChainScopeBase } from '../../base/core/CoreChainScopeBase'

export const scope = new CoreChainScopeBase({
  impl: IMPL_NOSTR,
  load: async () => (await import('./CoreChainSoftware')).CoreChainSoftware,
})
