type ProviderInfo = { provider: string; providerName: string; providerLogo?: string }

/** Who offers swaps or bridges, and where. */
export type ServerSwapProvider = ProviderInfo & { networkIds: string[] }

/** What the user allows a provider. */
export type SwapProviderManagerItem = {
  providerInfo: ProviderInfo
  /** False: not asked at all. */
  enable: boolean
  /** Where the provider works. */
  supportNetworks: { networkId: string }[]
  /** Where the user switched it off. */
  disableNetworks: { networkId: string }[]
}
