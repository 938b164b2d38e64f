import { IMPL_DNX } from '@shared/networks/chainImpls'
import { CoreChainApiBase } from '../../base/core/CoreChainApiBase'
import { CoreChainScopeBase } from '../../base/core/CoreChainScopeBase'

/** Only hardware wallets hold keys of this chain. */
export const scope = new CoreChainScopeBase({ impl: IMPL_DNX, load: async () => CoreChainApiBase })
