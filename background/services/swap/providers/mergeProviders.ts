import type { ServerSwapProvider, SwapProviderManagerItem } from '@shared/types/swapProvider'

/** Who there is now, each as the user left it. New ones are on. */
export function mergeProviders({
  told,
  stored,
}: {
  told: ServerSwapProvider[]
  stored: SwapProviderManagerItem[]
}): SwapProviderManagerItem[] {
  const storedById = new Map(stored.map((item) => [item.providerInfo.provider, item]))
  const current = told.map(({ networkIds, ...providerInfo }): SwapProviderManagerItem => {
    const known = storedById.get(providerInfo.provider)
    storedById.delete(providerInfo.provider)
    return {
      providerInfo,
      enable: known?.enable ?? true,
      supportNetworks: networkIds.map((networkId) => ({ networkId })),
      disableNetworks: known?.disableNetworks ?? [],
    }
  })
  // Who is only away for a while must not come back switched on.
  const away = [...storedById.values()].filter(
    ({ enable, disableNetworks }) => !enable || disableNetworks.length > 0,
  )
  return [...current, ...away.map((item) => ({ ...item, supportNetworks: [] }))]
}
