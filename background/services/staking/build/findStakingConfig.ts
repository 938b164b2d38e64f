import type { BackgroundApi } from '@background/api/BackgroundApi'
import { earnHelpers } from '@shared/earn/earnHelpers'
import { findStakedToken } from '@shared/earn/findStakedToken'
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
  ...token
}: Background & { networkId: string; tokenAddress: string }): Promise<ReturnType<typeof findStakedToken>> {
  const { stakingConfig } = await serviceNetwork.getVaultSettings(token)
  return findStakedToken({ stakingConfig, ...token })
}
