import { vaultLoaders } from '@chains/vaults/vaultLoaders'

/** The chains that the wallet can work with. Networks of the others are known, but offered nowhere. */
export const implsWithVault: ReadonlySet<string> = new Set(vaultLoaders.keys())
