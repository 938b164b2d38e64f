import type { SwapProviderManagerItem } from '@shared/types/swapProvider'

/** Who isn't to be asked about a swap or a bridge between these networks: the server's ids, joined by ",". */
export function listDeniedProviders({
  providers,
  networkIds,
}: {
  providers: SwapProviderManagerItem[]
  networkIds: string[]
}): string {
  const isOffThere = ({ disableNetworks }: SwapProviderManagerItem) =>
    disableNetworks.some(({ networkId }) => networkIds.includes(networkId))
  return [
    ...providers.filter(({ enable }) => !enable),
    ...providers.filter((provider) => provider.enable && isOffThere(provider)),
  ]
    .map(({ providerInfo }) => providerInfo.provider)
    .join(',')
}
