import { KelvraLocalError } from '@shared/errors'
import { memoize } from '@shared/helpers/memoize'
import { IMPL_BTC, IMPL_TBTC } from '@shared/networks/chainImpls'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { VaultSettings } from '@shared/types/vaultSettings'
import type { CoreChainScopeBase } from './base/core/CoreChainScopeBase'
import type { VaultOptions } from './base/types'
import type { VaultBase } from './base/VaultBase'

type VaultModule = { Vault: new (options: VaultOptions) => VaultBase }

// Each chain lies in a folder named after its implementation. Settings and scopes are small and loaded at the start;
// the key code and the vault follow when somebody first works with the chain.
const settingsFiles = import.meta.glob<VaultSettings>('./*/settings.ts', { eager: true, import: 'settings' })
const scopeFiles = import.meta.glob<CoreChainScopeBase>('./*/core/scope.ts', { eager: true, import: 'scope' })
const vaultFiles = import.meta.glob<VaultModule>('./*/Vault.ts')

const byFolder = <Value>(files: Record<string, Value>): [string, Value][] =>
  Object.entries(files).map(([path, value]) => [path.split('/')[1] ?? '', value])

/** What the wallet offers on every chain. */
export const vaultSettingsByImpl: ReadonlyMap<string, VaultSettings> = new Map(
  byFolder(settingsFiles).map(([impl, settings]) => {
    if (settings.impl !== impl) throw new KelvraLocalError(`The settings of ${settings.impl} lie in ${impl}`)
    return [impl, deepFreeze(settings)]
  }),
)

/** The chains that the wallet can work with. Networks of the others are known, but offered nowhere. */
export const vaultLoaders: ReadonlyMap<string, () => Promise<VaultModule>> = new Map(
  // Browsers look through all files of a module each time it is imported, and every account has its own vault.
  byFolder(vaultFiles).map(([impl, load]) => [impl, memoize(load)]),
)

/** The key code of each chain. */
export const coreChainApiHub: Record<string, CoreChainScopeBase> = Object.fromEntries(byFolder(scopeFiles))

const scopes = registerScopes(coreChainApiHub)

/** Names every scope after its key and gives them by impl. A wrong one fails now, not at somebody's payment. */
export function registerScopes(hub: Record<string, CoreChainScopeBase>): Map<string, CoreChainScopeBase> {
  const registered = new Map<string, CoreChainScopeBase>()
  for (const [key, scope] of Object.entries(hub)) {
    scope.scopeName = key
    if (!scope.impl) throw new KelvraLocalError(`CoreChainScope must have impl: ${key}`)
    if (scope.impl !== key) {
      throw new KelvraLocalError(`CoreChainApiHub key must be the same as impl: ${scope.impl}, ${key}`)
    }
    registered.set(scope.impl, scope)
  }
  return registered
}

/** Bitcoin's test networks use Bitcoin's own code. */
export function getCoreChainApiScopeByImpl({ impl }: { impl: string }): CoreChainScopeBase {
  const scope = scopes.get(impl) ?? (impl === IMPL_TBTC ? scopes.get(IMPL_BTC) : undefined)
  if (!scope) throw new KelvraLocalError(`No coreApi found for impl ${impl}`)
  return scope
}

/** All networks of one implementation share its settings. */
export async function getVaultSettings({ networkId }: { networkId: string }): Promise<VaultSettings> {
  const settings = vaultSettingsByImpl.get(networkHelpers.getNetworkImpl({ networkId }))
  if (!settings) throw new KelvraLocalError(`No vault settings for network ${networkId}`)
  return settings
}

/** So that no reader changes by accident what all others see. */
function deepFreeze<Value extends object>(value: Value): Value {
  for (const member of Object.values(value)) {
    if (typeof member === 'object' && member !== null && !Object.isFrozen(member)) deepFreeze(member)
  }
  return Object.freeze(value)
}
