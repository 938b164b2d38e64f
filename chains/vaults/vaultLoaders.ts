import type { VaultOptions } from './base/types'
import type { VaultBase } from './base/VaultBase'

type VaultModule = { Vault: new (options: VaultOptions) => VaultBase }

const modules = import.meta.glob<VaultModule>('./*/Vault.ts')

/**
 * The chains that the wallet can work with, by implementation, after which a chain's folder is named. A chain's code
 * is loaded when somebody first works with it.
 */
export const vaultLoaders: ReadonlyMap<string, () => Promise<VaultModule>> = new Map(
  Object.entries(modules).map(([path, load]) => [path.split('/')[1] ?? '', load]),
)
