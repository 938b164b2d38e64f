/*
 * Sets up the core scope for Neurai; Bitcoin's software signer is imported when load is called,
 * not before.
 */
import { IMPL_NEURAI } from '@shared/networks/chainImpls'
import { CoreChainScopeBase } from '../../base/core/CoreChainScopeBase'
import type { BtcCoreChainApi } from '../../btc/core/types'

export const scope = new CoreChainScopeBase<BtcCoreChainApi>({
  impl: IMPL_NEURAI,
  load: async () => (await import('../../btc/core/CoreChainSoftware')).CoreChainSoftware,
})
