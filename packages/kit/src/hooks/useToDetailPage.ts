import { useCallback } from 'react'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { marketNavigation } from '@kit/utils/marketNavigation'
import type { EEnterWay } from '@shared/enums/enterWay'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { ETabMarketRoutes, type TabMarketParamList } from '@shared/routes'

type DetailPageOptions = {
  /** For statistics. */
  from?: EEnterWay
  /** Opens the page in the market's tab, for stacks that have no such page. */
  useRootNavigation?: boolean
}

type TokenPlace = {
  /** Empty for the network's coin. */
  tokenAddress: string
  networkId: string
  isNative?: boolean
}

/** Opens a token's page in the market. */
export function useToDetailPage({ from, useRootNavigation = false }: DetailPageOptions = {}) {
  const navigation = useAppNavigation<TabMarketParamList>()
  return useCallback(
    ({ tokenAddress, networkId, isNative }: TokenPlace) => {
      const network = networkHelpers.getNetworkShortCode({ networkId }) ?? networkId
      const token = { tokenAddress, network, isNative, from }
      if (useRootNavigation) marketNavigation.openToken(token)
      else navigation.push(ETabMarketRoutes.MarketDetailV2, token)
    },
    [navigation, from, useRootNavigation],
  )
}
