/*
 * Ties Solana to its software signer, which is imported only when load runs.
 */
import { IMPL_SOL } from '@shared/networks/chainImpls'
import { CoreChainScopeBase } from '../../base/core/CoreChainScopeBase'

export const scope = new CoreChainScopeBase({
  impl: IMPL_SOL,
  load: async () => (await import('./CoreChainSoftware')).CoreChainSoftware,
})
