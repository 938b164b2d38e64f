/*
 * Serves the followed tokens as table rows, together with their loading, failure and sorting
 * state. The list is cut to `pageSize`, `useFigures` polls the market through
 * `fetchWatchedTokens`, `buildRows` joins the figures to the list by key, and `useSortType` orders
 * the rows. The rows that the table reports as visible go back through a ref into the next load,
 * so that known tokens out of sight aren't asked for again.
 */
import { useMemo, useRef } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { getWatchListKey } from '@shared/tokens/getWatchListKey'
import type { MarketWatchListItemV2 } from '@shared/types/marketWatchList'
import { useSortType } from '../../components/useSortType'
import { useMarketBasicConfig } from '../hooks/useMarketBasicConfig'
import { fetchWatchedTokens, type WatchedTokens } from './fetchWatchedTokens'
import { getNetworkLogoUri } from './getNetworkLogoUri'
import { transformApiItemToToken, type MarketListToken } from './MarketListToken'
import { SORT_MAP } from './sortMap'
import type { TokenListResult } from './TokenListResult'
import { useFigures } from './useFigures'

/** Of a token that the market doesn't know, only its place can be told. */
const describeUnknown = ({ chainId, contractAddress }: MarketWatchListItemV2) => {
  // An item without an address is the native token of its chain. It takes the network's symbol, or
  // the chain's id if the network isn't known locally.
  const symbol = contractAddress
    ? accountHelpers.shortenAddress({ address: contractAddress })
    : (networkHelpers.getLocalNetworkInfo(chainId)?.symbol ?? chainId)
  return { address: contractAddress, name: '', symbol, isNative: !contractAddress }
}

/** In the user's order. New ones show up with their figures. */
function buildRows(watchlist: readonly MarketWatchListItemV2[], watched: WatchedTokens): MarketListToken[] {
  return watchlist.flatMap((item) => {
    const token = watched.tokens.get(getWatchListKey(item))
    // Undefined means that no figures are there yet, and the row waits. Null is the market's
    // answer that it doesn't know the token, and still gets a row.
    if (token === undefined) return []
    const { chainId, sortIndex } = item
    const place = { chainId, sortIndex, networkLogoUri: getNetworkLogoUri(chainId) }
    return transformApiItemToToken(token ?? describeUnknown(item), place)
  })
}

/** The tokens that the user follows, up to `pageSize` of them. */
export function useMarketWatchlistTokenList({
  watchlist,
  pageSize,
}: {
  watchlist: readonly MarketWatchListItemV2[]
  pageSize: number
}): TokenListResult {
  const { refreshInterval } = useMarketBasicConfig()
  const shown = useMemo(() => watchlist.slice(0, pageSize), [watchlist, pageSize])
  // Undefined until rows are reported, so the first load asks for the whole list. As a ref it
  // changes without a render or a new request.
  const seen = useRef<ReadonlySet<string>>(undefined)
  const { figures, hasFailed, isLoading, reload, noteFirstRow } = useFigures<WatchedTokens>({
    subject: 'watchlist',
    // Another order needs no other figures.
    details: [shown.map(getWatchListKey).toSorted().join(' ')],
    refreshSeconds: refreshInterval,
    // `seen.current` is read when a load begins, so a poll goes by the rows in sight at that
    // moment.
    load: (earlier) =>
      fetchWatchedTokens(
        shown,
        earlier,
        (place) => backgroundApiProxy.serviceMarketV2.fetchMarketTokenDetail(place),
        seen.current,
      ),
    // Turns the kept object back into a Map. `isWhole` isn't kept, and true keeps these figures
    // from being reported as a failure.
    readSeen: ({ watched }) =>
      watched && { ...watched, figures: { tokens: new Map(Object.entries(watched.figures)), isWhole: true } },
    // A plain object, because `useFigures` compares the JSON text of what it keeps, and any Map
    // would become `{}` there.
    describeSeen: ({ question, figures: { tokens } }) => ({
      watched: { question, figures: Object.fromEntries(tokens) },
    }),
  })
  const rows = useMemo(() => (figures ? buildRows(shown, figures) : []), [shown, figures])
  const { sortedListData, sortByType, setSortByType } = useSortType(rows)
  const isSorted = sortByType.columnName !== 'default'
  return {
    reload,
    // The first of a list that was empty are on their way.
    isLoading: isLoading || (rows.length === 0 && shown.length > 0 && !hasFailed),
    hasFailed: hasFailed || figures?.isWhole === false,
    data: sortedListData,
    // Without an order the column goes back to 'default', which `isSorted` reads as the user's own
    // order.
    setSort: (key, order) => setSortByType({ columnName: order ? SORT_MAP[key] : 'default', order }),
    isSorted,
    onRowsSeen: ({ first, end }) => {
      // `first` and `end` count rows as displayed, so the keys come from the sorted list. For 2
      // and 4 these are the third and fourth rows.
      const keys = sortedListData
        .slice(first, end)
        .map(({ networkId, address }) => getWatchListKey({ chainId: networkId, contractAddress: address }))
      // By its figures, any of them may come to the top.
      seen.current = isSorted ? undefined : new Set(keys)
      // While sorted, a load covers the whole list anyway, so scrolling needs none of its own.
      if (!isSorted) noteFirstRow(first)
    },
  }
}
