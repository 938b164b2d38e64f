import { IMPL_LIGHTNING } from '@shared/networks/chainImpls'
import { CoreChainScopeBase } from '../../base/core/CoreChainScopeBase'
import type { LightningCoreChainApi } from './types'

export const scope = new CoreChainScopeBase<LightningCoreChainApi>({
  impl: IMPL_LIGHTNING,
  load: async () => (await import('./CoreChainSoftware')).CoreChainSoftware,
})
