/*
 * Ties IMPL_BTC to a loader that imports the software key code only when it runs.
 */
import { IMPL_BTC } from '@shared/networks/chainImpls'
import { CoreChainScopeBase } from '../../base/core/CoreChainScopeBase'
import type { BtcCoreChainApi } from './types'

export const scope = new CoreChainScopeBase<BtcCoreChainApi>({
  impl: IMPL_BTC,
  load: async () => (await import('./CoreChainSoftware')).CoreChainSoftware,
})
