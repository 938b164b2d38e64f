/*
 * Loads all networks, arranges them by what the opener's params allow and lets the user pick one.
 * The pick goes to the opener's onSelect, and the page closes.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import type { ChainSelectorParamList, EChainSelectorPages } from '@shared/routes'
import { arrangeOfferedNetworks } from '../networkList/arrangeOfferedNetworks'
import { PureChainSelector } from '../networkList/PureChainSelector'

/** The user picks a network for whatever the opener wants. */
export default function ChainSelectorPage() {
  const navigation = useAppNavigation()
  const { params } = useAppRoute<ChainSelectorParamList, EChainSelectorPages.ChainSelector>()
  // The page also works without params. The all networks entry is left out unless the opener
  // passes false.
  const { networkIds, disableNetworkIds, excludeAllNetworkItem = true, onSelect } = params ?? {}
  const { result } = usePromiseResult(async () => {
    const { networks } = await backgroundApiProxy.serviceNetwork.getAllNetworks({ excludeAllNetworkItem })
    return arrangeOfferedNetworks({ all: networks, networkIds, disableNetworkIds })
  }, [networkIds, disableNetworkIds, excludeAllNetworkItem])
  // Until the networks are loaded, result is undefined and spreads to nothing, so the page shows
  // its title alone.
  return (
    <PureChainSelector
      {...result}
      title={params?.title}
      grouped={params?.grouped}
      networkId={params?.defaultNetworkId}
      onPressItem={(network) => {
        // The opener gets the network before the page closes, and its callback isn't waited for.
        onSelect?.(network)
        navigation.pop()
      }}
    />
  )
}
