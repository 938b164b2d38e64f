/*
 * Looks a token's address up in the staking settings of one network. Providers are tried in the
 * order of their entries, and the first enabled config with that address, in any case, ends the
 * search; its key is the symbol. Settings that are missing, from the network down to a provider's
 * configs, count as no offer, so the result is null.
 */
import type { EEarnProviderEnum } from '@shared/enums/earnProvider'
import type { VaultSettings } from '@shared/types/vaultSettings'

/** The first product that takes a token, by what the chain's settings say. */
export function findStakedToken({
  stakingConfig,
  networkId,
  tokenAddress,
}: Pick<VaultSettings, 'stakingConfig'> & { networkId: string; tokenAddress: string }): {
  symbol: string
  provider: EEarnProviderEnum
} | null {
  const { providers = {} } = stakingConfig?.[networkId] ?? {}
  const address = tokenAddress.toLowerCase()
  for (const [provider, offer] of Object.entries(providers) as [
    EEarnProviderEnum,
    (typeof providers)[EEarnProviderEnum],
  ][]) {
    const found = Object.entries(offer?.configs ?? {}).find(
      ([, config]) => config.enabled && config.tokenAddress.toLowerCase() === address,
    )
    if (found) return { symbol: found[0], provider }
  }
  return null
}
