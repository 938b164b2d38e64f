/*
 * Finds a chain's scope by its impl. The scopes are registered once, on import, so a scope that
 * `registerScopes` rejects already fails there.
 */
import { KelvraLocalError } from '@shared/errors'
import { IMPL_BTC, IMPL_TBTC } from '@shared/networks/chainImpls'
import { coreChainApiHub } from './coreChainApiHub'
import type { CoreChainScopeBase } from './CoreChainScopeBase'
import { registerScopes } from './registerScopes'

const scopes = registerScopes(coreChainApiHub)

/** Bitcoin's test networks use Bitcoin's own code. */
export function getCoreChainApiScopeByImpl({ impl }: { impl: string }): CoreChainScopeBase {
  // A scope registered for the test network itself would come first.
  const scope = scopes.get(impl) ?? (impl === IMPL_TBTC ? scopes.get(IMPL_BTC) : undefined)
  if (!scope) throw new KelvraLocalError(`No coreApi found for impl ${impl}`)
  return scope
}
