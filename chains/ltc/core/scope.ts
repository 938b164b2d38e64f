/*
 * Registers Litecoin's signing core, which is Bitcoin's own class.
 */
import { IMPL_LTC } from '@shared/networks/chainImpls'
import { CoreChainScopeBase } from '../../base/core/CoreChainScopeBase'
import type { BtcCoreChainApi } from '../../btc/core/types'

export const scope = new CoreChainScopeBase<BtcCoreChainApi>({
  impl: IMPL_LTC,
  // Imported on demand: the module loads when load is called.
  load: async () => (await import('../../btc/core/CoreChainSoftware')).CoreChainSoftware,
})
