import { KelvraLocalError } from '@shared/errors'
import { IMPL_CKB } from '@shared/networks/chainImpls'
import type { CoreChainScopeBase } from './CoreChainScopeBase'

/** Names every scope after its key and gives them by impl. A wrong one fails now, not at somebody's payment. */
export function registerScopes(hub: Record<string, CoreChainScopeBase>): Map<string, CoreChainScopeBase> {
  const scopes = new Map<string, CoreChainScopeBase>()
  for (const [key, scope] of Object.entries(hub)) {
    scope.scopeName = key
    if (!scope.impl) throw new KelvraLocalError(`CoreChainScope must have impl: ${key}`)
    if (scope.impl !== key && scope.impl !== IMPL_CKB) {
      throw new KelvraLocalError(`CoreChainApiHub key must be the same as impl: ${scope.impl}, ${key}`)
    }
    scopes.set(scope.impl, scope)
  }
  return scopes
}
