/*
 * Joins the networks listed in the market's config with those that the app knows, and counts as
 * loading until both have been asked for.
 */
import { useMemo } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { buildMarketNetworks } from './buildMarketNetworks'
import { useMarketBasicConfig } from './useMarketBasicConfig'

/** The networks whose tokens the market lists. */
export function useMarketNetworks() {
  const { networkList, defaultNetworkId, isLoading, hasFailed, reload } = useMarketBasicConfig()
  const { result: known } = usePromiseResult(async () => {
    try {
      return (await backgroundApiProxy.serviceNetwork.getAllNetworks()).networks
    } catch {
      // An empty list still ends the loading, and buildMarketNetworks then turns to the presets.
      return []
    }
  }, [])
  const marketNetworks = useMemo(() => buildMarketNetworks(networkList, known ?? []), [networkList, known])
  // Before known arrives, the list would hold presets only.
  return { marketNetworks, defaultNetworkId, isLoading: isLoading || !known, hasFailed, reload }
}
