import { IMPL_NEO } from '@shared/networks/chainImpls'
import { CoreChainApiBase } from '../../base/core/CoreChainApiBase'
import { CoreChainScopeBase } from '../../base/core/CoreChainScopeBase'

/** Only hardware wallets hold keys of this chain. */
export const scope = new CoreChainScopeBase({ impl: IMPL_NEO, load: async () => CoreChainApiBase })
