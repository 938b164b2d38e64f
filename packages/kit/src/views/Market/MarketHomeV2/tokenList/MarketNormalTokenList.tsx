/*
 * Connects the paged token list of one network to the shared table. The hook's whole result is
 * handed on untouched, so sorting, reloading and loading more run between the table and the hook.
 * Here only the loading state is read, to report it for analytics.
 */
import { useEffect, type ReactNode } from 'react'
import type { MarketTokenListRequest } from '@shared/types/marketToken'
import { useNetworkLoadingAnalytics } from '../hooks/marketAnalytics'
import type { MarketListToken } from './MarketListToken'
import { MarketTokenListBase } from './MarketTokenListBase'
import { useMarketTokenList } from './useMarketTokenList'

type MarketNormalTokenListProps = Pick<MarketTokenListRequest, 'sortBy' | 'sortType'> & {
  networkId?: string
  onItemPress: (token: MarketListToken) => unknown
  toolbar?: ReactNode
}

const pageSize = 20

/** What is traded on one network. */
export function MarketNormalTokenList(props: MarketNormalTokenListProps) {
  const { networkId = 'sol--101', sortBy, sortType, onItemPress, toolbar } = props
  const result = useMarketTokenList({
    networkId,
    initialSortBy: sortBy,
    initialSortType: sortType,
    pageSize,
  })
  const { isLoading } = result
  const { trackNetworkLoading } = useNetworkLoadingAnalytics()
  // Reports again when the network changes and when loading starts or ends. `void` keeps the
  // tracker's return value from being taken for a cleanup function.
  useEffect(() => void trackNetworkLoading(networkId, isLoading), [trackNetworkLoading, networkId, isLoading])
  return (
    <MarketTokenListBase
      networkId={networkId}
      onItemPress={onItemPress}
      toolbar={toolbar}
      result={result}
      showEndReachedIndicator
    />
  )
}
