/*
 * Ties the implementation for all networks to its software core, which `load` hands over when
 * called.
 */
import { IMPL_ALLNETWORKS } from '@shared/networks/chainImpls'
import { CoreChainScopeBase } from '../../base/core/CoreChainScopeBase'
import { CoreChainSoftware } from './CoreChainSoftware'

export const scope = new CoreChainScopeBase({ impl: IMPL_ALLNETWORKS, load: async () => CoreChainSoftware })
