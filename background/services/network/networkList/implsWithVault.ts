import { vaultLoaders } from '@chains/vaults/vaultLoaders'
import { IMPL_EVM } from '@shared/networks/chainImpls'

/** The chains that the wallet can work with. Networks of the others are known, but offered nowhere. */
export const implsWithVault: ReadonlySet<string> = new Set([IMPL_EVM, ...vaultLoaders.keys()])
