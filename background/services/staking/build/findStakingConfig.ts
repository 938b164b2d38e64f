import type { BackgroundApi } from '@background/api/BackgroundApi'
import { earnHelpers } from '@shared/earn/earnHelpers'
import type { EEarnProviderEnum } from '@shared/enums/earnProvider'
import type { StakingTokenConfig } from '@shared/types/vaultSettings'

type Background = { backgroundApi: BackgroundApi }

/** What the app knows of a product; null for what it doesn't offer. */
export async function getStakingConfigs({
  backgroundApi: { serviceNetwork },
  networkId,
  symbol,
  provider,
}: Background & {
  networkId: string
  symbol: string
  provider: string
}): Promise<StakingTokenConfig | null> {
  const member = earnHelpers.getEarnProviderEnumKey(provider)
  // A server may name networks that the app doesn't know.
  const settings = await serviceNetwork.getVaultSettings({ networkId }).catch(() => undefined)
  const offer = member && settings?.stakingConfig?.[networkId]?.providers[member]
  return (offer?.supportedSymbols.includes(symbol) && offer.configs[symbol]) || null
}

/** The first product that takes a token. */
export async function findSymbolByTokenAddress({
  backgroundApi: { serviceNetwork },
  networkId,
  tokenAddress,
}: Background & { networkId: string; tokenAddress: string }): Promise<{
  symbol: string
  provider: EEarnProviderEnum
} | null> {
  const { stakingConfig } = await serviceNetwork.getVaultSettings({ networkId })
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
