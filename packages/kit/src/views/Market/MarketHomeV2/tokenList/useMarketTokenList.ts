import { useMemo, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { MarketTokenListRequest } from '@shared/types/marketToken'
import { useMarketBasicConfig } from '../hooks/useMarketBasicConfig'
import { getNetworkLogoUri } from './getNetworkLogoUri'
import { transformApiItemToToken } from './MarketListToken'
import type { TokenListResult } from './TokenListResult'
import { useFigures } from './useFigures'

type MarketTokenListOptions = {
  networkId: string
  initialSortBy?: MarketTokenListRequest['sortBy']
  initialSortType?: MarketTokenListRequest['sortType']
  pageSize: number
}

/** The tokens of a network, as many as have been scrolled to. */
export function useMarketTokenList(options: MarketTokenListOptions): TokenListResult {
  const { networkId, initialSortBy, initialSortType, pageSize } = options
  const { minLiquidity, refreshInterval } = useMarketBasicConfig()
  const [chosen, setChosen] = useState<Pick<MarketTokenListRequest, 'sortBy' | 'sortType'>>()
  const [reached, setReached] = useState({ networkId, limit: pageSize })
  const { sortBy, sortType } = chosen ?? { sortBy: initialSortBy, sortType: initialSortType }
  const limit = reached.networkId === networkId ? reached.limit : pageSize

  const { figures, ...state } = useFigures({
    subject: networkId,
    details: [sortBy, sortType, limit, minLiquidity],
    refreshSeconds: refreshInterval,
    // All at once: between two pages, a token could change its place and be missing or there twice.
    load: () =>
      backgroundApiProxy.serviceMarketV2.fetchMarketTokenList({
        networkId,
        sortBy,
        sortType,
        limit,
        minLiquidity,
      }),
    readSeen: ({ tokens }) => tokens,
    describeSeen: chosen || limit > pageSize ? undefined : (tokens) => ({ tokens }),
  })
  const data = useMemo(() => {
    const place = { chainId: networkId, networkLogoUri: getNetworkLogoUri(networkId) }
    return figures?.list.map((item) => transformApiItemToToken(item, place)) ?? []
  }, [figures, networkId])
  const hasMore = data.length >= limit && data.length < (figures?.total ?? 0)
  return {
    ...state,
    data,
    setSort: (key, order) => setChosen(order && { sortBy: key, sortType: order }),
    isSorted: chosen !== undefined,
    loadMore: hasMore ? () => setReached({ networkId, limit: limit + pageSize }) : undefined,
  }
}
