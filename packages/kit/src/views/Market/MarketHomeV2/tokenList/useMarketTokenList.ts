import { useMemo, useRef, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { MarketTokenList, MarketTokenListRequest } from '@shared/types/marketToken'
import { useMarketBasicConfig } from '../hooks/useMarketBasicConfig'
import { getNetworkLogoUri } from './getNetworkLogoUri'
import { transformApiItemToToken } from './MarketListToken'
import type { TokenListResult } from './TokenListResult'
import { findPage, putPage, type RowRange } from './tokenPages'
import { useFigures } from './useFigures'

type MarketTokenListOptions = {
  networkId: string
  initialSortBy?: MarketTokenListRequest['sortBy']
  initialSortType?: MarketTokenListRequest['sortType']
  pageSize: number
}

/** In which order they are, and how many were asked for; missing for figures of the last start. */
type ReachedTokens = MarketTokenList & { order?: string; reached?: number }

/** The tokens of a network, as many as have been scrolled to. Those in sight are kept up to date. */
export function useMarketTokenList(options: MarketTokenListOptions): TokenListResult {
  const { networkId, initialSortBy, initialSortType, pageSize } = options
  const { minLiquidity, refreshInterval } = useMarketBasicConfig()
  const [chosen, setChosen] = useState<Pick<MarketTokenListRequest, 'sortBy' | 'sortType'>>()
  const [reached, setReached] = useState({ networkId, limit: pageSize })
  const { sortBy, sortType } = chosen ?? { sortBy: initialSortBy, sortType: initialSortType }
  const limit = reached.networkId === networkId ? reached.limit : pageSize
  const order = [sortBy, sortType, minLiquidity].join(' ')
  const seen = useRef<RowRange>({ first: 0, end: pageSize })
  const renewed = useRef<RowRange>({ first: 0, end: pageSize })

  const findRows = ({ list, reached: asked = 0 }: ReachedTokens): RowRange => {
    if (asked < limit && list.length < limit) return { first: list.length, end: limit }
    const first = Math.min(seen.current.first, Math.max(list.length - 1, 0))
    return { first, end: Math.max(seen.current.end, first + 1) }
  }
  const { figures, noteFirstRow, ...state } = useFigures<ReachedTokens>({
    subject: networkId,
    details: [sortBy, sortType, limit, minLiquidity],
    refreshSeconds: refreshInterval,
    load: async (earlier) => {
      const known = earlier?.order === order ? earlier : { list: [], total: 0 }
      const place = findPage(findRows(known), pageSize)
      renewed.current = { first: (place.page - 1) * place.limit, end: place.page * place.limit }
      const request = { networkId, sortBy, sortType, minLiquidity, ...place }
      const answer = await backgroundApiProxy.serviceMarketV2.fetchMarketTokenList(request)
      return { order, reached: limit, ...putPage(known.list, answer, place) }
    },
    readSeen: ({ tokens }) => tokens,
    describeSeen:
      chosen || limit > pageSize
        ? undefined
        : ({ question, figures: { list, total } }) => ({ tokens: { question, figures: { list, total } } }),
  })
  const data = useMemo(() => {
    const place = { chainId: networkId, networkLogoUri: getNetworkLogoUri(networkId) }
    return figures?.list.map((item) => transformApiItemToToken(item, place)) ?? []
  }, [figures, networkId])
  // The last page has brought something. It may lack a token that has changed its place meanwhile.
  const hasMore = data.length > limit - pageSize && data.length < (figures?.total ?? 0)
  return {
    ...state,
    data,
    setSort: (key, order) => setChosen(order && { sortBy: key, sortType: order }),
    isSorted: chosen !== undefined,
    loadMore: hasMore ? () => setReached({ networkId, limit: limit + pageSize }) : undefined,
    onRowsSeen: (rows) => {
      seen.current = rows
      // Rows that change their places with an answer may move the list a little: that is no reason for another one.
      const isRenewed = rows.first >= renewed.current.first && rows.end <= renewed.current.end
      noteFirstRow(rows.first, { isRenewed })
    },
  }
}
